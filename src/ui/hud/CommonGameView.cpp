#include "combat/weaponselector/IWeaponSelectorView.h"
#include "engine/ui/Handler.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/BloodEmitter.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::Zan::Mission::Hud {

class CommonGameView final : public BaseView, public virtual ICommonGameView {
    COMPONENT()

    Inject<ICommonGameUIController> controller;
    Inject<ICanvasManager> canvasManager;
    Inject<IWeaponSelectorView> weaponSelectorView;

    Ref<BloodEmitter> PART(blood);

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    IUIController* GetCurrentController() override { return &*controller; }
    void Close() override {
        BaseView::Close();
        blood->Stop();
    }

    void HANDLER(MenuClicked)() { canvasManager->OpenGlobalView(GlobalView::Menu); }
    void HANDLER(WeaponClicked)() {
        if (controller->CanOpenWeaponSelectors()) weaponSelectorView->Open();
    }
    void HANDLER(OfferAccepted)() { controller->AcceptOffer(); }
    void HANDLER(OfferClosed)() { controller->CloseOffer(); }
};

}  // namespace Vontra::Zan::Mission::Hud
