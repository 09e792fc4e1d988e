#include "monetization/vip/IVIPStorage.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "tests/services/FakeServer.h"
#include "tests/services/panelmanager/FakeView.h"
#include "tests/services/storage/StorageFixture.h"

namespace {

/// It is nearly midnight.
struct Server : FakeServer {
    Server() { now = DateTime(2030, 1, 1, 23, 59); }
};

struct RewardWindow : FakeView<IMenuRewardView> {
    std::vector<ItemViewInfo> shown;
    void Open(const std::vector<ItemViewInfo>& items, Action<void()>) override { shown = items; }
};

/// A subscriber with one bribe and two cakes a day.
struct Membership : StorageFixture {
    Server server;
    RewardWindow window;
    IStorageManager* storage = nullptr;
    IVIPSubscriptionManager* vip = nullptr;
    IVIPStorage* box = nullptr;

    Membership() { Restart(); }
    void Restart() {
        storage = &Start(server, window);
        vip = &test->Start<IVIPSubscriptionManager>(R"({
            vipChargeInfos: [{chargeType: "BribeToPolice"}, {chargeType: "DontDie", chargesForUse: 2}],
            vipDailyItemInfos: [{itemName: "Cake", countPerDay: 2}]})");
        box = dynamic_cast<IVIPStorage*>(vip);
        test->Run(0.1f);
    }
    int InBox() const {
        int count = 0;
        for (const Reward& reward : box->GetInfoForView().StorageItems) count += reward.Count;
        return count;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Membership, "each of the server's days brings new charges and things, however often he comes") {
    CHECK(vip->TryToUseCharge(VipChargeType::BribeToPolice));
    CHECK_FALSE(vip->TryToUseCharge(VipChargeType::BribeToPolice));
    CHECK(vip->TryToUseCharge(VipChargeType::DontDie));  // what is left is enough
    CHECK_FALSE(vip->TryToUseCharge(VipChargeType::DontDie));
    CHECK_FALSE(vip->TryToUseCharge(VipChargeType::SpeedUpTimer));  // nobody has said what it costs
    Restart();
    CHECK(vip->CountOfCharges(VipChargeType::BribeToPolice) == 0);
    CHECK(InBox() == 2);

    server.now = DateTime(2030, 1, 2);
    CHECK(vip->TryToUseCharge(VipChargeType::BribeToPolice));
    CHECK(InBox() == 4);
    server.now = DateTime(2030, 1, 9);  // days that he misses bring nothing
    CHECK(InBox() == 6);
    server.now.reset();
    CHECK(vip->TryToUseCharge(VipChargeType::BribeToPolice));
    CHECK_FALSE(box->GetInfoForView().IsConnected);

    server.now = DateTime(2030, 1, 10);
    server.isOn = false;
    CHECK(InBox() == 6);
    CHECK(vip->CountOfCharges(VipChargeType::DontDie) == 0);
    CHECK_FALSE(vip->TryToUseCharge(VipChargeType::DontDie));
}

TEST_CASE_FIXTURE(Membership, "a reward is his once, whenever the game ends") {
    box->CollectStorageItems();
    CHECK(storage->GetItemCount("Cake") == 2);
    CHECK(window.shown.size() == 1);

    vip->AddItemToCache({.RewardName = "Cake", .Count = 3, .VipReward = true});
    Restart();  // before he has accepted it
    CHECK(InBox() == 3);
    Restart();
    CHECK(InBox() == 3);
    box->CollectStorageItems();
    box->CollectStorageItems();
    CHECK(storage->GetItemCount("Cake") == 5);

    vip->AddItemToCache({.RewardName = "Cake", .Count = 4, .VipReward = true});
    CHECK(vip->CollectVIPRewards(false));
    Restart();
    CHECK(storage->GetItemCount("Cake") == 9);
    CHECK(InBox() == 0);

    server.isOn = false;
    vip->AddItemToCache({.RewardName = "Cake", .VipReward = true});
    CHECK_FALSE(vip->CollectVIPRewards(false));
    CHECK(storage->GetItemCount("Cake") == 9);
    CHECK(InBox() == 1);
}

TEST_CASE_FIXTURE(Membership, "what has no record any more leaves the box, and the rest can be had") {
    vip->AddItemToCache({.RewardName = "Gone", .VipReward = true});
    Restart();
    box->CollectStorageItems();
    CHECK(storage->GetItemCount("Cake") == 2);
    CHECK(window.shown.size() == 1);
    CHECK(InBox() == 0);
}
