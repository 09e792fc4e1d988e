#include <doctest/doctest.h>

#include <fstream>

#include "engine/app/Options.h"
#include "engine/app/WorldCommands.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/script/ScriptPlayer.h"

using namespace engine;

namespace {

/// Plays `text` in a world with one scene; the answer is what stopped it.
std::string Play(const std::string& text, int& frames) {
    const std::string file = std::string(std::tmpnam(nullptr)) + ".play";
    std::ofstream(file) << text;
    const Files files(TEST_DATA);
    World world(files);
    auto& player = world.AddSystem<ScriptPlayer>(file);
    float frame = 0;
    AddWorldCommands(player, world, frame);
    std::remove(file.c_str());
    world.GetScenes().Load("City", LoadMode::Single);
    try {
        for (frames = 0; !player.IsOver(); ++frames) world.RunFrame(0.01f);
    } catch (const ScriptError& error) {
        const std::string message = error.what();
        return message.substr(message.find(".play:") + 6);
    }
    return "";
}

}  // namespace

TEST_CASE("what can't be read is no script that has nothing to say") {
    for (const char* const file : {TEST_DATA, TEST_DATA "/nothing.play"}) CHECK_THROWS_AS(ScriptPlayer{file}, ScriptError);
}

TEST_CASE("a script waits for time, frames and objects, and fails with its line") {
    int frames = 0;
    CHECK(Play("wait for Station   # known by the end of its path\nwait 0.5\nwait 10 frames\nexpect Crossing/Left",
               frames) == "");
    CHECK(frames == 2 + 50 + 10);  // the scene takes two
    CHECK(Play("wait for Station\n\nexpect \"Blue House\"", frames) == "3: expect Blue House - it isn't there");
    CHECK(Play("wait for Station\nexpect gone Station", frames) == "2: expect gone Station - it is still there");
    CHECK(Play("dance", frames) == "1: dance - unknown command dance");
    CHECK(Play("wait long", frames) == "1: wait long - \"long\" is no number");
    CHECK(Play("wait for Atlantis", frames) == "1: wait for Atlantis - waited too long");
}

TEST_CASE("options are refused when they make no sense") {
    const Options options = Options::Parse({"--headless", "--seed", "7", "--saves", "here"});
    CHECK((options.headless && options.seed == 7 && options.saves == "here"));
    CHECK_THROWS_WITH(Options::Parse({"--sed"}), "unknown option --sed");
    for (const char* const seed : {"x", "7x", "", "99999999999999999999"}) {
        CHECK_THROWS_WITH(Options::Parse({"--seed", seed}), "--seed needs a number");
    }
    CHECK(Options::Parse({"--size", "1920x1080"}).height == 1080);
    CHECK_THROWS_WITH(Options::Parse({"--size", "1920"}), "--size needs 1280x720");
    CHECK_THROWS_WITH(Options::Parse({"--data"}), "--data needs a value");
}
