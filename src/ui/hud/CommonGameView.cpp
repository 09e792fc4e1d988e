#include <optional>

#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Text.h"
#include "market/IMarketView.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "player/manager/IPlayerManager.h"
#include "player/weaponselector/IWeaponSelectorView.h"
#include "quests/phone/IPlayerPhoneManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/BloodEmitter.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/menu/RewardVisualizator.h"
#include "ui/popupqueue/IPopupQueueManager.h"

namespace Vontra::Zan::Mission::Hud {

class CommonGameView final : public BaseView, public virtual ICommonGameView {
    COMPONENT()

    Inject<ICommonGameUIController> controller;
    Inject<ICanvasManager> canvasManager;
    Inject<IPopupQueueManager> popupQueueManager;
    Inject<IMarketView> marketView;
    Inject<IWeaponSelectorView> weaponSelectorView;
    Inject<IPlayerPhoneManager> playerPhoneManager;
    Inject<IPoolManager> poolManager;
    Inject<ISoundManager> soundManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISelfieStickPlayerActor> selfieStickPlayerActor;

    Ref<BloodEmitter> PART(blood);
    Ref<Object> PART(offer);
    Ref<Object> PART(phonePanel);
    Ref<Image> PART(callerIcon);
    Ref<Text> PART(callerName);
    std::string FIELD(defaultCallerIcon, "", "Drawing");

    Template FIELD(flyingReward);
    Curve FIELD(rewardVisualizationAnimationCurve, Curve::EaseInOut(0, 0, 0.7f, 1));  ///< by seconds
    Ref<RectTransform> PART(weapon);
    Ref<RectTransform> PART(mapPlace);
    std::optional<Zan::Global::Menu::RewardVisualizator> rewardVisualizator;

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    IUIController* GetCurrentController() override { return &*controller; }
    void PostResolved() override {
        BaseView::PostResolved();
        rewardVisualizator.emplace(*poolManager, *soundManager, rewardVisualizationAnimationCurve, flyingReward);
    }
    /// Nothing lies over the dead, nor over the picture of who films himself, whatever he comes back from: he gets it
    /// back when he is on his feet again, or puts the stick away.
    void Open() override {
        if (playerManager->IsAlive() && selfieStickPlayerActor->IsStopped()) BaseView::Open();
    }
    void Close() override {
        BaseView::Close();
        blood->Stop();
        rewardVisualizator->Clear();
    }
    void OnFrame() override { rewardVisualizator->ProceedUpdate(GetTime().Delta()); }

    void RewardVisualize(const std::string& image, Object& fromTransform, bool isWeaponReward) override {
        rewardVisualizator->RewardVisualize(image, Owner(), *FindComponent<RectTransform>(fromTransform),
                                            isWeaponReward ? *weapon : *mapPlace,
                                            isWeaponReward ? "Weapon/ChooseGun" : "UI/ButtonClick");
    }

    bool IsOfferOpened() const override { return offer->IsActive(); }

    void OpenPhonePanel(const std::string& icon, const std::string& name) override {
        callerIcon->SetDrawing(icon.empty() ? defaultCallerIcon : icon);
        callerName->SetText(name);
        phonePanel->SetActive(true);
    }
    void ClosePhonePanel() override { phonePanel->SetActive(false); }
    bool IsPhonePanelOpened() const override { return phonePanel->IsActive(); }
    void HANDLER(PickupPhone)() { playerPhoneManager->AnswerCall(); }
    void HANDLER(CancelPhone)() { playerPhoneManager->CancelIncomingCall(); }

    void HANDLER(MenuClicked)() {
        canvasManager->OpenGlobalView(GlobalView::Menu);
        popupQueueManager->OpenNextPopup();
    }
    void HANDLER(LevelUpClicked)() { marketView->OpenForCategory(MarketCategoryType::AllSkills); }
    void HANDLER(FreeGemsClicked)() {
        canvasManager->OpenGlobalView(GlobalView::Menu);
        canvasManager->OpenGlobalView(GlobalView::IAPGems);
    }
    void HANDLER(WeaponClicked)() {
        if (controller->CanOpenWeaponSelectors()) weaponSelectorView->Open();
    }
    void HANDLER(OfferAccepted)() { controller->AcceptOffer(); }
    void HANDLER(OfferClosed)() { controller->RefuseOffer(); }
};

}  // namespace Vontra::Zan::Mission::Hud
