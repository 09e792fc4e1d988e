#include <doctest/doctest.h>

#include <algorithm>

#include "engine/data/Files.h"
#include "world/city/CityBlocks.h"

using namespace Vontra;

TEST_CASE("streets, water and rock leave over the blocks that the plan knows") {
    const engine::Files files{GAME_DATA};
    engine::Assets assets{files};
    const Asset<CityPlan> plan = assets.Get<CityPlan>("Plan");
    CHECK(assets.Mistakes().empty());
    const std::vector<CityBlock> blocks = BlocksOf(*plan);
    MESSAGE(blocks.size(), " blocks");
    for (const auto& [name, record] : plan->blocks) {
        CAPTURE(name);
        CHECK(std::ranges::count(blocks, name, &CityBlock::name) == 1);
    }
    float land = 0;
    for (const CityBlock& block : blocks) land += block.area.Area();
    CHECK(land > 350'000);
}
