#include <doctest/doctest.h>

#include "services/stats/IStatsManager.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/player/FakeInventoryManager.h"
#include "tests/player/FakeSlotsManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

TEST_CASE("stats follow what the player wears and has in his hand") {
    const FakeDatabaseManager database(R"({
        "Stat/MaxHP": {type: "StatTypeInfo", valueCurve: [[1, 10], [11, 110]]},
        Vest: {type: "ClothesInfo", statsUpgrade: [{statName: "Stat/MaxHP", modifier: 2}, {statName: "Stat/Luck", modifier: 5}]},
        Boots: {like: "Vest", statsUpgrade: [{statName: "Stat/MaxHP", modifier: 3}]},
        Gun: {type: "WeaponInfo", statsUpgrade: [{statName: "Stat/MaxHP", modifier: 1}]}})");
    const auto get = [&](const char* name) { return &database.GetInfo<IInfo>(name); };
    FakeSlotsManager wardrobe;
    FakeInventoryManager hand;
    FakeLoadSceneManager scenes;
    TestContext test(const_cast<FakeDatabaseManager&>(database), wardrobe, scenes);
    auto& stats = test.Start<IStatsManager>();
    const auto recalculated = Hear<StatsRecalculateEvent>(stats);
    CHECK(stats.GetStatValue("Stat/MaxHP") == 10);

    wardrobe.Wear({get("Vest"), get("Boots"), get("Gun")});  // the gun is in its holster
    CHECK(stats.GetStatValue("Stat/MaxHP") == 60);
    stats.SetInventoryManager(hand);
    hand.Take(&database.GetInfo<WeaponInfo>("Gun"));
    CHECK(stats.GetStatValue("Stat/MaxHP") == 70);
    CHECK(stats.GetStatModifiers("Stat/MaxHP") == 7);
    CHECK(stats.GetStatValueWithAddModifier("Stat/MaxHP", 2) == 90);
    CHECK(stats.GetStatMaxValue("Stat/MaxHP") == 110);
    hand.Take(nullptr);
    wardrobe.Wear({get("Vest")});
    CHECK(stats.GetStatValue("Stat/MaxHP") == doctest::Approx(30));
    CHECK(recalculated.all.size() == 5);

    CHECK(stats.GetStatMaxValue("Stat/Luck") == 0);
    CHECK_THROWS_WITH(stats.GetStatValue("Stat/Luck"), "No such StatType: Stat/Luck");
}
