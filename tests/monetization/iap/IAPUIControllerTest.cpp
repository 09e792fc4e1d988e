#include "monetization/exchange/IExchangeView.h"
#include "monetization/iap/IIAPUIController.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "tests/monetization/iap/ShopFixture.h"

namespace {

struct FakeRewards : FakeView<IMenuRewardView> {
    using IMenuRewardView::Open;
    void Open() override {}
    void Open(const std::vector<ItemViewInfo>&, Action<void()> onClose) override { onClose(); }
};

/// Closes as the real one does, and counts who may try again.
struct Spenders : Tracked, ISpendCurrencyManager, Zan::Global::TimeTracking::ITimedAnalyticManager {
    int triedAgain = 0;
    bool TryToSpendCurrency(const SpendCurrencyContainer&) override { return false; }
    void ActionAfterReceivingMoreCurrencyByIAP(const std::string&) override { ++triedAgain; }
    void SendEvent(AnalyticsEventType, const std::string&, const Value::Map&) override {}
};

struct Counter : ShopFixture {
    FakeRewards rewards;
    Spenders spenders;
    IIAPManager& manager = StartShop(rewards, spenders);
    IIAPUIController& controller = test->Start<IIAPUIController>();

    std::string Offer(int amount) {
        const MoreCurrencyOffer offer = controller.BeginFastBuying(IAPViewTab::Credits, amount);
        std::string names;
        for (const ManagedIAPInfo* pack : offer.Packs) names += pack->Id() + " ";
        return names;
    }
    void Buy(int64_t number, const char* id) {
        controller.IAPClicked(id);
        shop->listener->PurchaseCompleted({number, id});
    }
};

}  // namespace

TEST_CASE_FIXTURE(Counter, "who is short is offered what is enough, and each time for less until he buys") {
    const struct {
        int missing;
        const char* packs;
    } cases[] = {{100, "small large "}, {101, "large huge "}, {5000, "huge "}, {5001, "large huge "}};
    for (const auto& each : cases) {
        Counter another;
        CHECK(another.Offer(each.missing) == each.packs);
    }
    CHECK(Offer(1) == "small large ");
    CHECK(Offer(1) == "small1 ");
    CHECK(Offer(1) == "small2 ");
    CHECK(Offer(1) == "small2 ");
    Buy(1, "small2");
    CHECK(Offer(1) == "small large ");
    shop->now = *shop->now + TimeSpan::FromHours(37);
    CHECK(Offer(1) == "small1 ");
    Buy(2, "small1");
    shop->now = *shop->now - TimeSpan::FromDays(365);  // the clock was wrong
    CHECK(Offer(1) == "small2 ");
}

TEST_CASE_FIXTURE(Counter, "he gets what he was short for, unless he has given it up") {
    Offer(1);
    controller.OnClose();
    controller.BeginShopping(CloseAfterBuying::No);
    Buy(1, "small");
    CHECK(spenders.triedAgain == 0);
    Offer(1);
    test->Run(2);  // what he presses sooner is a press too many
    Buy(2, "small");
    CHECK(spenders.triedAgain == 1);
}

TEST_CASE_FIXTURE(Counter, "who presses on to be rid of his reward doesn't buy the same again") {
    Buy(1, "small");
    for (int i = 0; i < 3; ++i) {
        test->Run(0.6f);
        controller.IAPClicked("small");
    }
    CHECK(shop->asked.size() == 1);
    test->Run(1.1f);
    controller.IAPClicked("small");
    CHECK(shop->asked.size() == 2);
}
