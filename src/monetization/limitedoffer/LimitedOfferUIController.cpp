#include "combat/battlefield/IBattlefieldManager.h"
#include "core/Manager.h"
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

    float FIELD(quietTime, 60, "s");  ///< without trouble after his death, before he is offered anything

    Inject<ILimitedOfferView> offerView;
    Inject<IIAPManager> iapManager;
    Inject<IGameRewardView> gameRewardView;
    Inject<IPlayerManager> playerManager;
    Inject<ITimeScaleManager> timescaleManager;
    Inject<IStorageManager> storageManager;
    Inject<IQuestManager> questManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<ITutorialManager> tutorialManager;
    Inject<ICanvasManager> canvasManager;
    Inject<IPanelManager> panelManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;

    std::string offered;  // the pack
    bool isBuying = false;
    bool hasDied = false;   // and has been offered nothing since
    double quietSince = 0;  // s of game time

    void PostResolved() override {
        playerManager->AddListener<PlayerRessurectEvent>(On<&LimitedOfferUIController::OnResurrect>(this));
    }
    void OnResurrect() {
        hasDied = true;
        quietSince = GetTime().Now();
    }
    void OnFrame() override {
        if (!hasDied) return;
        const double now = GetTime().Now();
        if (IsBusy()) quietSince = now;
        if (now - quietSince < quietTime) return;
        hasDied = false;
        Offer();
    }
    bool IsBusy() const {
        const bool isInTrouble = battlefieldManager->GetBattlefieldsCount() > 0 || !playerManager->IsAlive();
        return isInTrouble || questManager->IsQuestActive() || tutorialManager->IsTutorialActive() ||
               canvasManager->IsInGlobalView() || panelManager->IsHaveOpenedPopup();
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
