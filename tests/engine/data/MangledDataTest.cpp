/*
 * Damages one scene or template at a time in a copy of the test data, then loads a scene and runs
 * a frame. A DataError is a fair answer; any other exception, or a crash, fails the test.
 */
#include <doctest/doctest.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "tests/engine/data/Mangled.h"

using namespace engine;

// More runs: FUZZ_RUNS=100000 test_engine --test-case="*damaged*"
TEST_CASE("a damaged scene or template gives a message and never a crash") {
    namespace fs = std::filesystem;
    const char* const wanted = std::getenv("FUZZ_RUNS");
    const int runs = wanted ? std::atoi(wanted) : 300;
    // The process id keeps runs at the same time out of each other's folder.
    const fs::path folder = fs::temp_directory_path() / ("zan-mangled-" + std::to_string(getpid()));
    fs::copy(TEST_DATA, folder, fs::copy_options::recursive);
    const Files files(folder.string());
    const std::vector<std::string> names = {"scenes/City.json5", "templates/Lamp.json5", "templates/Crossing.json5"};
    // The fixed seed brings the same damage in the same order, so a failure can be repeated.
    Random random(5);
    LogCapture log;
    for (int run = 0; run < runs; ++run) {
        const std::string& name = names[run % names.size()];
        std::ofstream(folder / name, std::ios::binary) << Mangled(ReadText(TEST_DATA + ("/" + name)), random);
        World world(files);
        try {
            world.GetScenes().LoadNow("City", LoadMode::Single);
            world.RunFrame(0.02f);
        } catch (const DataError&) {
        }
        // Puts the sound text back, so that no run meets the damage of an earlier one.
        std::ofstream(folder / name, std::ios::binary) << ReadText(TEST_DATA + ("/" + name));
    }
    fs::remove_all(folder);
}
