#include <algorithm>

#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/exchange/IExchangeView.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPUIController.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "progression/lootboxes/ILootboxManager.h"
#include "quests/rewardui/IMenuRewardView.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"

namespace Vontra::Zan::Global::IAP {

class IAPUIController final : public BaseUIController, public virtual IIAPUIController, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* PurchasesByTabsLastTime = "PurchasesByTabsLastTime";
    static constexpr int DiscountDelayInHours = 36;
    static constexpr int MaxDiscountIteration = 2;
    static constexpr int PreselectedGems = 10;
    static constexpr size_t PacksOffered = 2;

    enum class ActionAfterBuying { None, CloseView, FastBuying };

    int FIELD(moneyForAds, 1600);
    int FIELD(gemsForAds, 2);

    Inject<IIAPView> iapView;
    Inject<IIAPManager> iapManager;
    Inject<Storage::IStorageManager> storageManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<TimeTracking::ITimedAnalyticManager> timedAnalyticsManager;
    Inject<IAdsManager> adsManager;
    Inject<IMenuRewardView> menuRewardView;
    Inject<IExchangeView> exchangeView;
    Inject<ILootboxManager> lootboxManager;

    ActionAfterBuying actionAfterBuying = ActionAfterBuying::None;
    double pressesOnUntil = 0;  // s, unscaled: to be rid of what he was shown
    OrderedMap<IAPViewTab, DateTime> lastPurchaseByTab;
    OrderedMap<IAPViewTab, int> discountIterationByTab{{IAPViewTab::Credits, -1}, {IAPViewTab::Gems, -1}};

    const TypeList* PostResolveDependency() const override { return Dependencies<IPreferenceManager>(); }
    void PostResolved() override {
        lastPurchaseByTab = preferenceManager->LoadValue(PurchasesByTabsLastTime, OrderedMap<IAPViewTab, DateTime>());
    }

    void OnOpen() override {
        BaseUIController::OnOpen();
        timedAnalyticsManager->SendEvent(Analytics::AnalyticsEventType::InAppOpen);
    }
    void OnClose() override {
        BaseUIController::OnClose();
        actionAfterBuying = ActionAfterBuying::None;  // what he wanted then he has given up
    }
    void BeginShopping(CloseAfterBuying closeAfterBuying) override {
        const bool closes = closeAfterBuying == CloseAfterBuying::Yes;
        actionAfterBuying = closes ? ActionAfterBuying::CloseView : ActionAfterBuying::None;
    }

    // -- He is short of something

    MoreCurrencyOffer BeginFastBuying(IAPViewTab viewTab, int currencyAmount) override {
        actionAfterBuying = ActionAfterBuying::FastBuying;
        const int iteration = NextDiscountIteration(viewTab);
        auto packs = iteration > 0 ? iapManager->GetDiscountedIAPsByType(viewTab, iteration)
                                   : iapManager->GetInAppsOfType(viewTab);
        return {ChooseFor(currencyAmount, std::move(packs)), iteration > 0};
    }
    /// Who hasn't bought any for long gets them cheaper, the more often he is short.
    int NextDiscountIteration(IAPViewTab viewTab) {
        int& iteration = discountIterationByTab[viewTab];
        const DateTime* const last = lastPurchaseByTab.Find(viewTab);
        const DateTime now = timeManager->GetCurrentDateTime();
        if (last && !WasClockAhead(*last, now) && (now - *last).TotalHours() <= DiscountDelayInHours) {
            iteration = 0;
        } else {
            iteration = std::min(iteration + 1, MaxDiscountIteration);
        }
        return iteration;
    }
    /// The smallest pack that is enough and the one after it, or else the last two.
    static std::vector<const ManagedIAPInfo*> ChooseFor(int amount, std::vector<const ManagedIAPInfo*> packs) {
        const auto countOf = [](const ManagedIAPInfo* pack) { return pack->GetRewardList().RewardList[0].Count; };
        auto best = packs.end();
        for (auto pack = packs.begin(); pack != packs.end(); ++pack) {
            if (countOf(*pack) >= amount && (best == packs.end() || countOf(*pack) < countOf(*best))) best = pack;
        }
        if (best == packs.end()) best = packs.end() - std::min(packs.size(), PacksOffered);
        const auto end = best + std::min<ptrdiff_t>(packs.end() - best, PacksOffered);
        return {best, end};
    }

    // -- Buying

    void IAPClicked(const std::string& id) override {
        if (StillPressesOn()) return;
        const ManagedIAPInfo* const pack = iapManager->GetManagedIAPByID(id);
        if (pack && pack->ViewTab() == IAPViewTab::Lootboxes) return BuyParcels(*pack);
        const bool isFast = actionAfterBuying == ActionAfterBuying::FastBuying;
        iapManager->Buy(
            id, [this](const IAPResultEventParametrs& result) { OnBuyResult(result); },
            isFast ? IAPBuyingType::Fast : IAPBuyingType::Simple);
    }
    void OnBuyResult(const IAPResultEventParametrs& result) {
        if (!result.Success) return;
        lastPurchaseByTab[result.ViewTab] = timeManager->GetCurrentDateTime();
        preferenceManager->SaveValue(PurchasesByTabsLastTime, lastPurchaseByTab);

        const ActionAfterBuying action = actionAfterBuying;
        if (action != ActionAfterBuying::None) iapView->Close();
        // Whoever waits for more is asked when he sees his screen again; if it is still too little, the shop comes
        // back.
        const char* const currency = CurrencyOf(result.ViewTab);
        menuRewardView->Open(storageManager->GetUIRewardItems(result.RewardList), [this, action, currency] {
            ExpectMorePresses();
            if (action == ActionAfterBuying::FastBuying) {
                spendCurrencyManager->ActionAfterReceivingMoreCurrencyByIAP(currency);
            }
        });
    }
    /// Who does so doesn't want the same again.
    bool StillPressesOn() {
        const bool doesSo = GetTime().UnscaledNow() < pressesOnUntil;
        if (doesSo) ExpectMorePresses();
        return doesSo;
    }
    void ExpectMorePresses() {
        constexpr double Pause = 1;  // s
        pressesOnUntil = GetTime().UnscaledNow() + Pause;
    }
    /// They wait to be opened. Whoever can't pay stays in the shop.
    void BuyParcels(const ManagedIAPInfo& pack) {
        if (storageManager->Gems() >= pack.GemPrice()) iapView->Close();
        lootboxManager->BuyLootboxPack(pack.Id());
    }
    void ExchangeClicked() override { exchangeView->Open(PreselectedGems); }

    static const char* CurrencyOf(IAPViewTab viewTab) {
        return viewTab == IAPViewTab::Gems ? Currencies::Gems : Currencies::Money;
    }

    // -- Adverts

    Reward GetRewardForAds(IAPViewTab viewTab) const override {
        return {CurrencyOf(viewTab), viewTab == IAPViewTab::Gems ? gemsForAds : moneyForAds};
    }
    void AdsClicked(IAPViewTab viewTab) override {
        if (!adsManager->IsRewardReady()) return;
        adsManager->RunRewardAds([this, reward = GetRewardForAds(viewTab)](AdsResult result) {
            if (result != AdsResult::Finished) return;
            storageManager->ChangeItemCount(reward.RewardName, reward.Count, Storage::Saving::AtOnce);
            menuRewardView->Open(storageManager->GetUIRewardItems({reward}), {});
            gameplayTrackingManager->TrackEvent(TrackingId::FreeGemsMoney, 1);
        });
    }
};

}  // namespace Vontra::Zan::Global::IAP
