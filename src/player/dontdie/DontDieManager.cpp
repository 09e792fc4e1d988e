#include <algorithm>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/dontdie/IDontDieManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/yesno/IYesNoView.h"

namespace Vontra::Zan::Mission::DontDie {

class DontDieManager final : public Component, public virtual IDontDieManager, public ITimeScaleChanger {
    COMPONENT()

    static constexpr double TimeBetweenAsking = 10;  // s of real time
    static constexpr double GodModeDefaultTime = 4;  // s of game time
    static constexpr double Never = -1e9;
    static constexpr float PlayerVehicleRepairPercent = 0.5f;

    Inject<IYesNoView> yesNoView;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IAdsManager> adsManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;

    std::vector<IGodPatron*> godPatrons;
    double lastTimeAsked = Never, godModeTime = Never;
    Action<void()> refused;  // what the player dies by

    bool IsGodMode() const override {
        return GetTime().Now() - godModeTime < GodModeDefaultTime || !godPatrons.empty();
    }
    void AddGodPatron(IGodPatron& patron) override {
        if (std::find(godPatrons.begin(), godPatrons.end(), &patron) == godPatrons.end()) godPatrons.push_back(&patron);
    }
    void RemoveGodPatron(IGodPatron& patron) override { std::erase(godPatrons, &patron); }

    bool TrySavePlayer(Action<void()> noAction) override {
        const int charges = vipSubscriptionManager->CountOfCharges(VipChargeType::DontDie);
        const bool hasAdvert = adsManager->IsRewardReady();
        const double now = GetTime().UnscaledNow();
        if (!remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableDontDie)) return false;
        if ((!hasAdvert && charges <= 0) || now - lastTimeAsked < TimeBetweenAsking) return false;
        lastTimeAsked = now;
        timeScaleManager->Pause(*this);
        godModeTime = GetTime().Now();
        refused = std::move(noAction);
        Ask(hasAdvert, charges);
        return true;
    }
    void Ask(bool hasAdvert, int charges) {
        YesNoViewConfig question;
        question.MessageKey = hasAdvert ? "WatchAdsStayAlive" : "StayAlive";
        question.FirstButtonConfig.ButtonTextKey = "ADS";
        question.FirstButtonConfig.Disactive = !hasAdvert;
        question.FirstButtonConfig.ClickAction = [this] { Watch(); };
        question.SecondButtonConfig.ButtonTextKey = hasAdvert ? "VIP" : "GET UP";
        question.SecondButtonConfig.IsVip = true;
        question.SecondButtonConfig.ButtonAdditionalText = " (" + std::to_string(charges) + ")";
        question.SecondButtonConfig.Disactive = charges <= 0;
        question.SecondButtonConfig.ClickAction = [this] { UseCharge(); };
        question.CloseButtonEnable = true;
        question.CloseButtonAction = [this] {
            timeScaleManager->Resume(*this);
            Refuse();
        };
        yesNoView->OpenWithSpecificConfig(std::move(question));
    }

    void Watch() {
        timeScaleManager->Resume(*this);
        if (!adsManager->IsRewardReady()) return Refuse();
        gameplayTrackingManager->TrackEvent(TrackingId::AdsDontDie, 1);
        adsManager->RunRewardAds([self = Ref<DontDieManager>(this)](AdsResult result) {
            if (!self) return;
            if (result == AdsResult::Finished) {
                self->Revive();
            } else {
                self->Refuse();
            }
        });
    }
    void UseCharge() {
        timeScaleManager->Resume(*this);
        if (vipSubscriptionManager->TryToUseCharge(VipChargeType::DontDie)) {
            Revive();
        } else {
            Refuse();
        }
    }
    void Refuse() {
        godModeTime = Never;
        if (const Action<void()> noAction = std::exchange(refused, {})) noAction();
    }
    void Revive() {
        refused = {};
        playerManager->HealPlayer(Max(0, playerManager->GetPlayerMaxHP() - playerManager->GetPlayerHP()));
        playerManager->ApplyGodModeEffect();
        if (IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle()) {
            actor->RepairVehicle(actor->GetVehicleMaxHP() * PlayerVehicleRepairPercent);
        }
    }
};

}  // namespace Vontra::Zan::Mission::DontDie
