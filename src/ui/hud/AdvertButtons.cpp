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
    const bool isReady = adsManager->IsRewardReady() && !tutorialManager->IsTutorialActive();
    freeGems->SetActive(isReady);
    const bool canBribe = isReady && policeManager->CurrentCriminalStars() > 0;
    if (canBribe && !bribe->IsActive()) gameTips->ActivateTip(TipType::BribePolice);
    bribe->SetActive(canBribe);
}

void AdvertButtons::OpenBribeDialog() {
    yesNoView->OpenWithSpecificConfig({
        .FirstButtonConfig = {.ButtonTextKey = "ADS", .ClickAction = [this] { BribePolice(); }},
        .SecondButtonConfig = {.Disactive = true},
        .CloseButtonEnable = true,
        .MessageKey = "BribeForAds",
    });
}

void AdvertButtons::BribePolice() {
    if (!adsManager->IsRewardReady()) return;
    gameplayTrackingManager->TrackEvent(TrackingId::AdsBribe, 1);
    adsManager->RunRewardAds([self = Ref<AdvertButtons>(this)](AdsResult result) {
        if (!self || result != AdsResult::Finished) return;
        self->policeManager->ResetCriminalPoints();
        self->factManager->SendEvent(BribeGiven{});
    });
}

}  // namespace Vontra::Zan::Mission::Hud
