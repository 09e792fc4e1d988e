#include <algorithm>

#include "core/Manager.h"
#include "engine/math/Random.h"
#include "engine/ui/Handler.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/IIAPView.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/offers/IBuyOfferManager.h"
#include "monetization/offers/IBuyOfferView.h"
#include "monetization/offers/OfferClock.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/IView.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timer/UITimer.h"
#include "ui/map/MapOfferButton.h"

namespace Vontra::Zan::Global::Map {

/// Two packs beside the map: the one that is cheaper just now, and another one every now and then.
class MapOffers final : public Component, public virtual IPostResolved, public IFocusHandler {
    COMPONENT()

    static constexpr double ChangeInAppPackPeriod = 45;  // s

    Inject<IIAPManager> iapManager;
    Inject<IIAPView> iapView;
    Inject<IBuyOfferManager> buyOfferManager;
    Inject<IBuyOfferView> buyOfferView;
    Inject<ILocalizationManager> localizationManager;
    Inject<ITimeManager> timeManager;
    Inject<Random> random;

    Ref<MapOfferButton> PART(timedInAppPackButton);
    Ref<UITimer> PART(timer);
    Ref<MapOfferButton> PART(inAppPackButton);

    std::string timedPack;    // its name: the shop sells the same for more
    std::string currentPack;  // empty: none has been picked
    double nextChangeTime = 0;
    OfferClock clock;

    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }
    void PostResolved() override {
        iapManager->AddListener<IAPResultEvent>(On<&MapOffers::OnBought>(this));
        iapManager->AddListener<IAPInitEvent>(On<&MapOffers::RefreshIfSeen>(this));
        timeManager->AddListener<ServerTimeSyncEvent>(On<&MapOffers::RefreshIfSeen>(this));
    }
    void OnFocus() override { Refresh(); }
    void OnFocusLost() override {}
    void RefreshIfSeen() {
        if (Owner().IsActiveInHierarchy()) Refresh();
    }
    void OnBought(const IAPResultEventParametrs& result) {
        if (!result.Success) return;
        currentPack.clear();
        RefreshIfSeen();
    }

    void Refresh() {
        ShowTimedOffer();
        auto packs = iapManager->GetInAppsOfType(IAPViewTab::Packages);
        std::erase_if(packs, [this](const ManagedIAPInfo* pack) { return pack->NameKey() == timedPack; });
        ShowPack(packs);
    }
    void ShowTimedOffer() {
        const std::optional<BuyOfferViewInfo> offer = buyOfferManager->GetCurrentOfferInfo();
        timedInAppPackButton->Owner().SetActive(offer.has_value());
        timedPack = offer ? offer->TitleKey : "";
        if (!offer) return;
        timedInAppPackButton->SetUp(offer->Icon, localizationManager->Translate(offer->TitleKey), offer->Color);
        clock.SetEnd(offer->EndTime);
    }
    void ShowPack(const std::vector<const ManagedIAPInfo*>& packs) {
        inAppPackButton->Owner().SetActive(!packs.empty());
        if (packs.empty()) return;
        const ManagedIAPInfo& pack = *packs[PickPack(packs)];
        currentPack = pack.Id();
        inAppPackButton->SetUp(pack.ContentSprite(), localizationManager->Translate(pack.NameKey()),
                               iapView->GetTierColor(pack.GetRewardList().RewardTier - 1));
    }
    /// They take turns, beginning anywhere.
    size_t PickPack(const std::vector<const ManagedIAPInfo*>& packs) {
        const auto current = std::ranges::find(packs, currentPack, &ManagedIAPInfo::Id);
        const auto place = static_cast<size_t>(current - packs.begin());
        const double now = GetTime().UnscaledNow();
        if (current != packs.end() && now <= nextChangeTime) return place;
        nextChangeTime = now + ChangeInAppPackPeriod;
        if (current == packs.end()) return static_cast<size_t>(random->Range(0, static_cast<int>(packs.size())));
        return (place + 1) % packs.size();
    }

    void OnFrame() override {
        if (!timedInAppPackButton->Owner().IsActive()) return;
        const double seconds = clock.Advance(timeManager->GetServerTime(), GetTime().UnscaledDelta());
        seconds > 0 ? timer->DrawTimer(seconds) : ShowTimedOffer();
    }

    void HANDLER(TimedIAPButtonClick)() {
        if (const auto offer = buyOfferManager->GetCurrentOfferInfo()) return buyOfferView->Open(*offer);
        Refresh();  // it is over
    }
    void HANDLER(InAppPackButtonClick)() {
        iapView->Open(IAPViewTab::Packages, CloseAfterBuying::No);
        iapView->ScrollToItem(currentPack);
    }
};

}  // namespace Vontra::Zan::Global::Map
