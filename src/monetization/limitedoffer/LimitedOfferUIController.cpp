#include "core/Manager.h"
#include "engine/objects/Routine.h"
#include "monetization/iap/IIAPManager.h"
#include "monetization/iap/ManagedIAPInfo.h"
#include "monetization/limitedoffer/ILimitedOfferUIController.h"
#include "monetization/limitedoffer/ILimitedOfferView.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/rewardui/IGameRewardView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/ITutorialManager.h"

namespace Vontra::Zan::Mission::LimitedOffer {

class LimitedOfferUIController final : public BaseUIController,
                                       public virtual ILimitedOfferUIController,
                                       public virtual IPostResolved,
                                       public ITimeScaleChanger {
    COMPONENT()

    static constexpr const char* LastLimitedOffer = "LastLimitedOffer";  // that he has seen
    static constexpr float TimeToLookRound = 2;                          // s

    Inject<ILimitedOfferView> offerView;
    Inject<IIAPManager> iapManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IPlayerManager> playerManager;
    Inject<ITimeScaleManager> timescaleManager;
    Inject<IStorageManager> storageManager;
    Inject<IQuestManager> questManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IPanelManager> panelManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;

    std::string offered;  // the pack
    bool isBuying = false;

    void PostResolved() override {
        playerManager->AddListener<PlayerRessurectEvent>(On<&LimitedOfferUIController::OnResurrect>(this));
    }
    void OnResurrect() { Start(OfferSoon()); }
    Routine OfferSoon() {
        co_await Seconds(TimeToLookRound);
        if (CanOpen()) Offer();
    }
    bool CanOpen() const {
        const bool isBusy = questManager->IsQuestActive() || tutorialManager->IsTutorialActive() ||
                            canvasManager->IsInGlobalView() || panelManager->IsHaveOpenedPopup();
        return !isBusy && playerManager->IsAlive();
    }
    /// To ask for it begins its time.
    void Offer() {
        const ManagedIAPInfo* const info = iapManager->GetLimitedOfferIAP();
        if (!info || info->ExpireTime <= timeManager->GetCurrentDateTime()) return;
        offered = info->Id();
        if (preferenceManager->LoadValue(LastLimitedOffer, std::string()) == offered) return;
        preferenceManager->SaveValue(LastLimitedOffer, offered);
        offerView->Open();
        offerView->ShowIAP(*info);
    }

    void OnOpen() override {
        BaseUIController::OnOpen();
        timescaleManager->Pause(*this);
    }
    void OnClose() override {
        if (IsOpened()) timescaleManager->Resume(*this);
        BaseUIController::OnClose();
    }

    /// The panel stays until the store has answered, and the game stands still behind both.
    void Buy() override {
        if (std::exchange(isBuying, true)) return;
        iapManager->Buy(
            offered,
            [self = Ref<LimitedOfferUIController>(this)](const IAPResultEventParametrs& result) {
                if (self) self->OnBuyResult(result);
            },
            IAPBuyingType::Simple);
    }
    bool IsBuying() const override { return isBuying; }
    void OnBuyResult(const IAPResultEventParametrs& result) {
        isBuying = false;
        if (offerView->IsActive()) offerView->Close();
        if (result.Success) gameRewardView->Open(storageManager->GetUIRewardItems(result.RewardList), {});
    }
};

}  // namespace Vontra::Zan::Mission::LimitedOffer
