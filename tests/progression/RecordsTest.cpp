#include "services/content/IInfo.h"
#include "tests/ManagerTest.h"
#include "tests/services/content/FakeDatabaseManager.h"

using namespace Vontra;

TEST_CASE("weeks, sets, tasks and boxes that can't work are named") {
    const FakeDatabaseManager database(R"({
        GoodWeek: {type: "RewardWeek", daysWithRewards: [{rewards: [{RewardName: "Currency/Money"}]}, {}]},
        WeekWithoutDays: {type: "RewardWeek"},
        WeekThatBeginsWithNothing: {type: "RewardWeek", daysWithRewards: [{}]},

        GoodSet: {type: "CollectionSetInfo", collectionsInSet: [{CollectionName: "Eggs"}]},
        SetWithoutParts: {type: "CollectionSetInfo"},

        GoodTask: {type: "OpenChestsDailyTaskInfo", taskVariants: [{RewardsVariants: [{}]}]},
        TaskWithoutVariants: {type: "OpenChestsDailyTaskInfo"},
        TaskWithoutRewards: {type: "OpenChestsDailyTaskInfo", taskVariants: [{}]},
        TaskUpsideDown: {type: "OpenChestsDailyTaskInfo", taskVariants: [{Count: [3, 1], RewardsVariants: [{}]}]},
        TaskWithoutTargets: {type: "BuyItemDailyTaskInfo", descriptionKey: "Buy {0}", taskVariants: [{RewardsVariants: [{}]}]},
        GoodTask2: {type: "GetCopStarDailyTaskInfo", taskVariants: [{RewardsVariants: [{}]}]},

        GoodGacha: {type: "BoxGachaInfo", SlicesInUnlockOrder: [{defaultReward: {rewardContainers: [{}]},
            coolRewardBox: {EndOrNotProceedBoxRepeatableReward: {rewardContainers: [{}]}}}]},
        GachaWithoutSlices: {type: "BoxGachaInfo"},
        GachaThatWaits: {type: "BoxGachaInfo", SlicesInUnlockOrder: [{mechanicsName: "Mechanic/BeachGym"}]},
        GachaWithoutEnd: {type: "BoxGachaInfo", SlicesInUnlockOrder: [{defaultReward: {rewardContainers: [{}]}}]},
        GachaWithTwins: {type: "BoxGachaInfo", SlicesInUnlockOrder: [{defaultReward: {rewardContainers: [{}]},
            coolRewardBox: {EndOrNotProceedBoxRepeatableReward: {rewardContainers: [{}]},
                BoxContainersByPriority: [{Items: [{itemId: "a"}, {itemId: "a"}]}]}}]},

        GoodBox: {type: "LootboxInfo", gachaName: "GoodGacha"},
        EmptyBox: {type: "LootboxInfo"}})");
    for (const IInfo* info : database.GetAllInfoByType<IInfo>()) {
        CAPTURE(info->GetName());
        CHECK(info->Complaint(database).empty() == info->GetName().starts_with("Good"));
    }
}
