#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "tests/monetization/iap/ShopFixture.h"

namespace {

struct Purse : Tracked, ISpendCurrencyManager {
    int gems = 29;
    bool TryToSpendCurrency(const SpendCurrencyContainer& price) override {
        if (price.Currency != Currencies::Gems || price.Amount > gems) return false;
        gems -= price.Amount;
        return true;
    }
    void ActionAfterReceivingMoreCurrencyByIAP(const std::string&) override {}
};

std::string NamesOf(const std::vector<const ManagedIAPInfo*>& packs) {
    std::string names;
    for (const ManagedIAPInfo* pack : packs) names += pack->Id() + " ";
    return names;
}

}  // namespace

TEST_CASE_FIXTURE(ShopFixture, "what he has paid for is his once, and the store forgets it only when that is saved") {
    StartShop();
    preferences.canSave = false;
    shop->listener->PurchaseCompleted({7, "small"});
    CHECK(storage->Money() == 200);
    CHECK(shop->confirmed.empty());
    preferences.canSave = true;
    test->Run(4);
    CHECK(shop->confirmed == std::vector<int64_t>{7});

    StartShop();  // as if the program had ended before the store heard of it
    shop->listener->PurchaseCompleted({7, "small"});
    CHECK(storage->Money() == 200);
    CHECK(shop->confirmed == std::vector<int64_t>{7});
    shop->listener->PurchaseCompleted({8, "small"});
    CHECK(storage->Money() == 300);

    shop->listener->PurchaseCompleted({9, "withdrawn"});  // or it would hold back all later ones
    CHECK(shop->confirmed == std::vector<int64_t>{7, 8, 9});
}

TEST_CASE_FIXTURE(ShopFixture, "he gets what there is of a pack, and its buyer hears only of his own purchase") {
    IIAPManager& manager = StartShop();
    std::string news;
    const auto buy = [&](const char* id) {
        manager.Buy(
            id,
            [&news](const IAPResultEventParametrs& result) {
                news += result.Success ? "got " : "failed ";
                for (const Reward& reward : result.RewardList) news += reward.RewardName + " ";
            },
            IAPBuyingType::Simple);
    };
    buy("odd");
    buy("large");  // one at a time
    CHECK(news == "failed ");
    shop->listener->PurchaseCompleted({1, "small"});  // left from the last run
    CHECK(news == "failed ");
    shop->listener->PurchaseCompleted({2, "odd"});
    CHECK(news == "failed got Gun Cake ");
    CHECK(storage->GetItemCount("Cake") == 3);
    CHECK(neighbours.IsItemEquipped("Gun"));
    buy("large");
    shop->listener->PurchaseFailed("large");
    CHECK(news == "failed got Gun Cake failed ");
    CHECK(shop->asked == std::vector<std::string>{"odd", "large"});
}

TEST_CASE_FIXTURE(ShopFixture, "what costs gems is his as soon as he has enough of them, without any store") {
    Purse purse;
    IIAPManager& manager = StartShop(purse);
    std::string news;
    const auto buy = [&] {
        manager.Buy(
            "sweet", [&](const IAPResultEventParametrs& result) { news += result.Success ? "got " : "failed "; },
            IAPBuyingType::Simple);
    };
    buy();
    CHECK(storage->GetItemCount("Cake") == 0);
    purse.gems = 70;
    buy();
    buy();  // it can be had only once
    CHECK(news == "failed got failed ");
    CHECK(storage->GetItemCount("Cake") == 2);
    CHECK(purse.gems == 40);
    CHECK(adverts.isFree);
    CHECK(shop->asked.empty());
}

TEST_CASE_FIXTURE(ShopFixture, "some packs can be had once, some for a while, and some after others") {
    IIAPManager* manager = &StartShop();
    const auto offered = [&] { return NamesOf(manager->GetInAppsOfType(IAPViewTab::Packages)); };
    CHECK(offered() == "odd first ");
    CHECK(shop->notices == 0);
    CHECK(manager->GetLimitedOfferIAP()->Id() == "welcome");
    CHECK(offered() == "odd first welcome ");
    CHECK(shop->notices == 1);

    manager = &StartShop();
    shop->now = *shop->now + TimeSpan::FromDays(1);
    CHECK(offered() == "odd first welcome ");
    shop->now = *shop->now + TimeSpan::FromDays(1);
    CHECK(offered() == "odd first ");
    test->Run(11);
    CHECK(shop->notices == 0);
    shop->now = DateTime(2030, 1, 1);
    shop->listener->PurchaseCompleted({1, "first"});
    shop->listener->PurchaseCompleted({2, "welcome"});
    CHECK(offered() == "odd again ");
    CHECK(manager->GetManagedIAPByID("first") == nullptr);
    CHECK(manager->HaveItemInPacks("Gun")->Id() == "odd");
    CHECK(manager->GetLimitedOfferIAP() == nullptr);
}

TEST_CASE_FIXTURE(ShopFixture, "an offer that began while the clock was ahead lasts no longer than others") {
    IIAPManager* manager = &StartShop();
    shop->now = DateTime(2031, 1, 1);
    manager->GetLimitedOfferIAP();
    manager = &StartShop();  // it is 2030 again
    CHECK(NamesOf(manager->GetInAppsOfType(IAPViewTab::Packages)) == "odd first welcome ");
    shop->now = *shop->now + TimeSpan::FromDays(2);
    CHECK(NamesOf(manager->GetInAppsOfType(IAPViewTab::Packages)) == "odd first ");
}

TEST_CASE_FIXTURE(ShopFixture, "a subscription brings nothing but its news, and days without adverts") {
    IIAPManager& manager = StartShop();
    REQUIRE(manager.GetSubscriptionIapInfos().size() == 1);  // the store doesn't know the other one
    CHECK(manager.GetSubscriptionIapInfos()[0]->Price == "1 TEST");
    auto results = Hear<IAPResultEvent>(manager);
    shop->listener->PurchaseCompleted({1, "club"});
    REQUIRE(results.all.size() == 1);
    CHECK(results.all[0].Success);
    CHECK(results.all[0].RewardList.empty());
    CHECK(results.all[0].ViewTab == IAPViewTab::None);
    CHECK(adverts.isFree);
    CHECK(shop->confirmed == std::vector<int64_t>{1});
}
