/*
 * Mounts a second folder and a bundle over a game folder and checks which of them answers for a
 * path. Each scene holds the name of its source as its text, so reading it tells where it came
 * from.
 */
#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

TEST_CASE("bundles add files and replace none, while folders replace those before them") {
    const TestFolder folder;
    for (const char* name : {"game", "pack"}) std::filesystem::create_directories(folder / name + "/scenes");
    folder.Write("game/scenes/Menu.json5", "'game'");
    folder.Write("game/scenes/Shop.json5", "'game'");
    folder.Write("pack/scenes/Shop.json5", "'pack'");
    // A bundle is one file with paths as keys and contents as values. Its Menu has to lose against
    // the folder's.
    folder.Write("bundle", "{'scenes/Menu.json5': 'bundle', 'scenes/Arena.json5': 'bundle', 'skies/Red.json5': 1}");
    Files files(folder / "game");
    files.Mount(folder / "pack");
    files.Mount(folder / "bundle");

    const auto read = [&](const char* name) { return *files.Read(std::string("scenes/") + name + ".json5").AsText(); };
    CHECK(read("Menu") == "game");
    CHECK(read("Shop") == "pack");
    CHECK(read("Arena") == "bundle");
    CHECK(files.List("scenes") == std::vector<std::string>{"Arena", "Menu", "Shop"});
    CHECK(files.Has("skies/Red.json5"));

    files.Unmount(folder / "bundle");
    CHECK_FALSE(files.Has("scenes/Arena.json5"));
    CHECK_THROWS_WITH(read("Arena"), "scenes/Arena.json5: no such data file");

    folder.Write("list", "[1]");
    folder.Write("page", "<html>");
    // The first is sound data but no group, the second no data at all; both are refused on
    // mounting, not on the first read.
    for (const char* damaged : {"list", "page"}) CHECK_THROWS_AS(files.Mount(folder / damaged), DataError);
}
