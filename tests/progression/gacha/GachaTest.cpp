#include <map>
#include <set>

#include "engine/math/Random.h"
#include "progression/gacha/IGachaManager.h"
#include "services/analytics/IAnalyticsManager.h"
#include "tests/ManagerTest.h"
#include "tests/market/FakeMechanicsManager.h"
#include "tests/services/content/FakeDatabaseManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

namespace {

struct Nobody : Tracked, IAnalyticsManager {
    void SendEvent(AnalyticsEventType, const std::string&) override {}
    void SendEventParams(AnalyticsEventType, const std::string&, const Value::Map&) override {}
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}
};

struct Chance {
    FakePreferenceManager preferences;
    FakeMechanicsManager sellers;
    Nobody analytics;
    Random random{7};
};

}  // namespace

TEST_CASE_FIXTURE(Chance, "parcels keep what their label promises, and nothing comes twice") {
    FakeDatabaseManager database(FakeDatabaseManager::WholeGame);
    constexpr int Games = 300, Parcels = 50;
    std::map<char, int> skins;  // by rarity: "... Rarity_3_Item_1" pays "Skin3"
    for (int game = 0; game < Games; ++game) {
        preferences.ClearAll();
        sellers.levels = {{"Mechanics/Clothes", 0}, {"Mechanics/Vehicle", 0}, {"Mechanics/Lab", 0}};
        std::set<std::string> had;
        int without = 0;
        TestContext test(database, preferences, sellers, analytics, random);
        auto& gacha = test.Start<IGachaManager>();
        for (int i = 0; i < Parcels; ++i) {
            if (i == 20) sellers.levels["Mechanics/Clothes"] = 1;
            if (i == 35) sellers.levels["Mechanics/Vehicle"] = 3;
            const auto rewards = gacha.GetReward("BoxGacha/BoxGhettoLootBoxGacha");
            REQUIRE(rewards);
            REQUIRE_FALSE(rewards->Rewards.empty());
            const std::string& last = rewards->Rewards.back().RewardName;
            const bool isSkin = last.starts_with("Skin/");
            without = isSkin ? 0 : without + 1;
            REQUIRE(without <= 3);
            if (!isSkin) continue;
            REQUIRE(had.insert(last).second);
            ++skins[last.back()];
        }
    }
    const double all = skins['1'] + skins['2'] + skins['3'];
    CHECK(all / (Games * Parcels) == doctest::Approx(0.4).epsilon(0.05));
    CHECK(skins['1'] / all == doctest::Approx(0.4).epsilon(0.12));
    CHECK(skins['2'] / all == doctest::Approx(0.4).epsilon(0.12));
    CHECK(skins['3'] / all == doctest::Approx(0.2).epsilon(0.12));
}

TEST_CASE_FIXTURE(Chance, "an empty level isn't rolled, and who has everything gets the end reward") {
    FakeDatabaseManager database(
        R"({Box: {type: "BoxGachaInfo", coolRewardCurveRandom: {randomCurve: 1}, SlicesInUnlockOrder: [{
        defaultReward: {rewardContainers: [{Rewards: [{RewardName: "Money"}]}]},
        coolRewardBox: {
            BoxContainersByPriority: [{CurveRandom: {randomCurve: 1}, Items: []}, {CurveRandom: {randomCurve: 1}, Items: [
                {itemId: "One", Reward: {Rewards: [{RewardName: "Crown"}], VIPRewards: [{RewardName: "Pearl"}]}}]}],
            EndOrNotProceedBoxRepeatableReward: {rewardContainers: [{Rewards: [{RewardName: "Gems"}]}]}}}]}})");
    TestContext test(database, preferences, sellers, analytics, random);
    auto& gacha = test.Start<IGachaManager>();
    const auto draw = [&] {
        std::string names;
        const auto rewards = gacha.GetReward("Box");
        for (const Reward& each : rewards->Rewards) names += each.RewardName + " ";
        for (const Reward& each : rewards->VIPRewards) names += "VIP " + each.RewardName + " ";
        return names;
    };
    CHECK(draw() == "Money Crown VIP Pearl ");
    CHECK(draw() == "Money Gems ");
    CHECK_FALSE(preferences.LoadValue<float>("Box0"));
    CHECK_FALSE(gacha.GetReward("None"));
}
