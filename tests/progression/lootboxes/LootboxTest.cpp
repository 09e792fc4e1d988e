#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "progression/gacha/IGachaManager.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "tests/ManagerTest.h"
#include "tests/services/panelmanager/FakeView.h"
#include "tests/services/storage/StorageFixture.h"

namespace {

/// Sells one pack of three boxes for 50 gems. Boxes hold money, or nothing.
struct Shop : FakeView<IMenuRewardView>, IIAPManager, ISpendCurrencyManager, IGachaManager {
    SingleIAP pack{.Id = "three"};
    ManagedIAPInfo offer{&pack};
    int gems = 0;
    Ref<ICurrencySpender> waiting;
    bool isEmpty = false;
    Action<void()> taken;
    int shown = 0;

    Shop() {
        pack.GemPrice = 50;
        pack.Reward.RewardList = {{"Box", 3}};
    }
    using IMenuRewardView::Open;
    void Open() override {}
    void Open(const std::vector<ItemViewInfo>& items, Action<void()> onClose) override {
        shown = static_cast<int>(items.size());
        taken = std::move(onClose);
    }

    std::vector<const ManagedIAPInfo*> GetInAppsOfType(IAPViewTab) const override { return {&offer}; }
    std::vector<const ManagedIAPInfo*> GetDiscountedIAPsByType(IAPViewTab, int) const override { return {}; }
    const ManagedIAPInfo* GetManagedIAPByID(const std::string&) const override { return nullptr; }
    const ManagedIAPInfo* GetRandomManagedIAP() override { return nullptr; }
    const ManagedIAPInfo* HaveItemInPacks(const std::string&) const override { return nullptr; }
    std::vector<const SubscriptionIAPInfo*> GetSubscriptionIapInfos() const override { return {}; }
    const ManagedIAPInfo* GetLimitedOfferIAP() override { return nullptr; }
    void Buy(const std::string&, Action<void(const IAPResultEventParametrs&)>, IAPBuyingType) override {}

    bool TryToSpendCurrency(const SpendCurrencyContainer& price) override {
        waiting = price.Spender;
        if (gems < price.Amount) return false;
        gems -= price.Amount;
        return true;
    }
    void ActionAfterReceivingMoreCurrencyByIAP(const std::string&) override {}

    std::optional<GachaRewards> GetReward(const std::string&) override {
        if (isEmpty) return {};
        return GachaRewards{{{"Currency/Money", 7}}, {}};
    }
};

struct Boxes : StorageFixture {
    Shop shop;
    IStorageManager& storage = Start(shop);
    ILootboxManager& manager = test->Start<ILootboxManager>();
};

}  // namespace

TEST_CASE_FIXTURE(Boxes, "who is short of gems has his pack as soon as he has more of them") {
    auto bought = Hear<LootboxPackBoughtEvent>(manager);
    manager.BuyLootboxPack("three");
    CHECK(storage.GetItemCount("Box") == 0);
    shop.gems = 60;
    shop.waiting->MoreCurrencyReceived();
    CHECK(storage.GetItemCount("Box") == 3);
    CHECK(shop.gems == 10);
    CHECK(bought.all.empty());
    shop.taken();
    CHECK(bought.all.size() == 1);
    CHECK_THROWS(manager.BuyLootboxPack("four"));
}

TEST_CASE_FIXTURE(Boxes, "an opened box is gone, but not one that gave nothing") {
    storage.SetItemCount("Box", 2);
    int closed = 0;
    manager.OpenLootbox("Box", [&] { ++closed; });
    CHECK(storage.GetItemCount("Box") == 1);
    CHECK(storage.Money() == 107);
    CHECK(shop.shown == 2);  // the money, and the film of the box
    CHECK(closed == 0);
    shop.taken();
    CHECK(closed == 1);

    shop.isEmpty = true;
    manager.OpenLootbox("Box", [&] { ++closed; });
    CHECK(storage.GetItemCount("Box") == 1);
    CHECK(closed == 2);
}
