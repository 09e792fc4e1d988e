/*
 * Leads from the home screen to the game, the options and the exit. It also governs the frame that
 * the other screens share: opening the home takes the toolbar's two buttons and the background
 * away, closing it brings them back. The toolbar and the camera manager hold that state, not this
 * class.
 */
#include "engine/platform/device/Device.h"
#include "engine/ui/Handler.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/uicamera/IUICameraManager.h"
#include "services/yesno/IYesNoView.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/options/IOptionsUIView.h"

namespace Vontra::StandIns {

/// The menu's home.
class MainMenu final : public BaseView,
                       public virtual IMainUIView,
                       public virtual IReturnablePanel {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IOptionsUIView> optionsView;
    Inject<IUICameraManager> uiCameraManager;
    Inject<IYesNoView> yesNoView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Device> device;

    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override {
        BaseView::Open();
        ShowFrame(false);
    }
    void Close() override {
        BaseView::Close();
        // The next screen relies on this: without it, it would be left with no back or home button
        // and no background.
        ShowFrame(true);
    }
    void SetRewardsCount(int) override {}
    // A second way in besides Open, so the frame has to be hidden here too. The status isn't read
    // and may be null.
    void SetPanelStatus(const ReturnablePanelStatus*) override { ShowFrame(false); }
    /// What all other screens have: ways back, and a shade over what the camera films.
    void ShowFrame(bool status) {
        menuToolbarView->SetGoToMenuButtonStatus(status);
        menuToolbarView->ToggleBackButtonStatus(status);
        uiCameraManager->EnableBackground(status);
    }

    void HANDLER(ContinueClicked)() { canvasManager->OpenSceneView(); }
    void HANDLER(OptionsClicked)() { optionsView->Open(); }
    void HANDLER(ExitClicked)() {
        // Only the first button carries an action. The second is the highlighted one and has none,
        // so choosing it never reaches Exit.
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES", .ClickAction = [this] { Exit(); }},
            .SecondButtonConfig = {.ButtonTextKey = "NO", .IsHighlight = true},
            .MessageKey = "DO YOU WANT TO QUIT?",
        });
    }
    void Exit() {
        // Saving comes before Quit, since nothing that follows Quit can be relied on to run.
        preferenceManager->EmergencySave();
        device->Quit();
    }
};

}  // namespace Vontra::StandIns
