#include <doctest/doctest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/animation/Animator.h"
#include "engine/animation/Animators.h"
#include "engine/base/Log.h"
#include "engine/cutscene/CutscenePlayer.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "tests/engine/data/Mangled.h"

using namespace engine;

// More runs: FUZZ_RUNS=100000 test_engine --test-case="*damaged clip*"
TEST_CASE("a damaged clip, animator, avatar or cutscene gives a message and never a crash") {
    namespace fs = std::filesystem;
    const char* const wanted = std::getenv("FUZZ_RUNS");
    const int runs = wanted ? std::atoi(wanted) : 300;
    const fs::path folder = fs::temp_directory_path() / ("zan-mangled-animation-" + std::to_string(getpid()));
    fs::copy(TEST_DATA, folder, fs::copy_options::recursive);
    const Files files(folder.string());
    const std::vector<std::string> names = {"animators/Walker.json5", "animators/Gate.json5", "clips/Walk.json5",
                                            "clips/Punch.json5",      "clips/OpenGate.json5", "avatars/Human.json5",
                                            "cutscenes/Meeting.json5"};
    Random random(5);
    LogCapture log;
    for (int run = 0; run < runs; ++run) {
        const std::string& name = names[run % names.size()];
        std::ofstream(folder / name, std::ios::binary) << Mangled(ReadText(TEST_DATA + ("/" + name)), random);
        World world(files);
        world.AddSystem<Animators>();
        Object& figure = world.GetScenes().Permanent().Create("Figure");
        Animator& animator = figure.Add<Animator>();
        CutscenePlayer& player = figure.Add<CutscenePlayer>();
        for (const char* const controller : {"Walker", "Gate"}) {
            try {
                animator.SetController(AnimatorController(world.GetAssets(), controller));
                animator.SetAvatar(world.GetAssets().Get<Avatar>("Human"));
                player.cutscene = world.GetAssets().Get<Cutscene>("Meeting");
            } catch (const DataError&) {
            }
            animator.SetFloat("Forward", 0.7f);
            animator.SetBool("Open", true);
            animator.Play("Punch");
            player.Play();
            for (int i = 0; i < 10; ++i) world.RunFrame(0.2f);
        }
        std::ofstream(folder / name, std::ios::binary) << ReadText(TEST_DATA + ("/" + name));
    }
    fs::remove_all(folder);
}
