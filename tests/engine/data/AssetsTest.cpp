/*
 * Loads recipes that name other recipes, and checks that the same name leads to the same asset. A
 * reference that can't be read stays empty and is logged, while asking for a missing file directly
 * throws.
 */
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/data/Assets.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

using namespace engine;

namespace {

struct Recipe {
    static constexpr const char* Folder = "recipes";

    float FIELD(height, 1);
    Asset<Recipe> FIELD(bulb);
    Asset<Recipe> FIELD(spare);
};

}  // namespace

TEST_CASE("a data file that others name is read once, and what can't be read is a mistake of the one that names it") {
    const Files files(TEST_DATA);
    Assets assets(files);
    LogCapture log;
    const Asset<Recipe> lamp = assets.Get<Recipe>("Lamp");
    CHECK(lamp->height == 5);
    CHECK(lamp->bulb->height == 0.2f);
    CHECK(lamp->bulb == assets.Get<Recipe>("Bulb"));
    CHECK_FALSE(lamp->spare);
    // Reaching through an empty asset throws instead of following a null pointer.
    CHECK_THROWS_AS(lamp->spare->height, std::logic_error);
    // Take also empties the log, so the next check sees only what Endless adds.
    CHECK(log.Take() ==
          std::vector<std::string>{"error: recipes/Lamp.json5:1: spare: recipes/Missing.json5: no such data file"});
    assets.Get<Recipe>("Endless");
    CHECK(log.Take() == std::vector<std::string>{
                            "error: recipes/Endless.json5:1: bulb: recipes/Endless.json5: the file needs itself"});
    CHECK_THROWS_AS(assets.Get<Recipe>("Missing"), DataError);
}
