#include "core/Manager.h"
#include "engine/platform/device/Device.h"
#include "market/preview/IMarketModelPreviewManager.h"
#include "monetization/ads/IAdsManager.h"
#include "services/panelmanager/BaseUIController.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/uicamera/IUICameraManager.h"
#include "services/yesno/IYesNoView.h"
#include "ui/menu/IMainUIController.h"
#include "ui/menu/IMenuToolbarView.h"

namespace Vontra::Zan::Global::Menu {

class MainUIController final : public BaseUIController, public virtual IMainUIController {
    COMPONENT()

    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IMarketModelPreviewManager> marketModelPreviewManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<IAdsManager> adsManager;
    Inject<IYesNoView> yesNoView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Device> device;

    void OnOpen() override {
        BaseUIController::OnOpen();
        ShowFrame(false);
        marketModelPreviewManager->StartDefaultPreview();
    }
    void OnClose() override {
        BaseUIController::OnClose();
        ShowFrame(true);
    }
    /// What all other screens have: ways back, and a shade over what the camera films.
    void ShowFrame(bool status) {
        menuToolbarView->SetGoToMenuButtonStatus(status);
        menuToolbarView->ToggleBackButtonStatus(status);
        uiCameraManager->EnableBackground(status);
    }
    void OnFocus() override { adsManager->ToggleBanner(true); }
    void OnFocusLost() override { adsManager->ToggleBanner(false); }
    void OnModelShow() override { marketModelPreviewManager->ResetMannequin(); }

    void Exit() override {
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES", .ClickAction = [this] { Quit(); }},
            .SecondButtonConfig = {.ButtonTextKey = "NO", .IsHighlight = true},
            .MessageKey = "DO YOU WANT TO QUIT?",
        });
    }
    void Quit() {
        preferenceManager->EmergencySave();
        device->Quit();
    }
};

}  // namespace Vontra::Zan::Global::Menu
