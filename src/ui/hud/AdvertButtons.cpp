#include "ui/hud/AdvertButtons.h"

namespace Vontra::Zan::Mission::Hud {

void AdvertButtons::PostResolved() {
    freeGems->SetActive(false);
    bribe->SetActive(false);
}

void AdvertButtons::OnFrame() {
    const double now = GetTime().UnscaledNow();
    if (now < lastAdsCheckTime + AdsCheckPeriod || timeScaleManager->IsPause()) return;
    lastAdsCheckTime = now;
    const bool hasAdvert = adsManager->IsRewardReady(), isInTutorial = tutorialManager->IsTutorialActive();
    freeGems->SetActive(hasAdvert && !isInTutorial);
    const bool hasBribe = hasAdvert || vipSubscriptionManager->CountOfCharges(VipChargeType::BribeToPolice) > 0;
    const bool canBribe = hasBribe && !isInTutorial && policeManager->CurrentCriminalStars() > 0;
    if (canBribe && !bribe->IsActive()) gameTips->ActivateTip(TipType::BribePolice);
    bribe->SetActive(canBribe);
}

void AdvertButtons::OpenBribeDialog() {
    const bool hasAdvert = adsManager->IsRewardReady();
    const int charges = vipSubscriptionManager->CountOfCharges(VipChargeType::BribeToPolice);
    yesNoView->OpenWithSpecificConfig({
        .FirstButtonConfig = {.Disactive = !hasAdvert,
                              .ButtonTextKey = "ADS",
                              .ClickAction = [this] { BribePolice(); }},
        .SecondButtonConfig = {.Disactive = !vipSubscriptionManager->IsSubscribed(),
                               .ButtonTextKey = "VIP",
                               .ButtonAdditionalText = " (" + std::to_string(charges) + ")",
                               .IsVip = true,
                               .ClickAction = [this] { BribePoliceByCharge(); }},
        .CloseButtonEnable = true,
        .MessageKey = hasAdvert ? "BribeForAds" : "Vip BribeToPolice",
    });
}

void AdvertButtons::BribePolice() {
    if (!adsManager->IsRewardReady()) return;
    gameplayTrackingManager->TrackEvent(TrackingId::AdsBribe, 1);
    adsManager->RunRewardAds([self = Ref<AdvertButtons>(this)](AdsResult result) {
        if (!self || result != AdsResult::Finished) return;
        self->OnBribed();
    });
}

void AdvertButtons::BribePoliceByCharge() {
    if (!vipSubscriptionManager->TryToUseCharge(VipChargeType::BribeToPolice)) {
        return canvasManager->OpenGlobalView(GlobalView::VIP);
    }
    OnBribed();
}

void AdvertButtons::OnBribed() {
    policeManager->ResetCriminalPoints();
    factManager->SendEvent(BribeGiven{});
}

}  // namespace Vontra::Zan::Mission::Hud
