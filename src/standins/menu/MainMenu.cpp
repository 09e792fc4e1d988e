#include "engine/platform/device/Device.h"
#include "engine/ui/Handler.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/panelmanager/IReturnablePanel.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/yesno/IYesNoView.h"
#include "ui/map/IMapView.h"
#include "ui/menu/IMainUIView.h"
#include "ui/menu/IMenuToolbarView.h"
#include "ui/options/IOptionsUIView.h"

namespace Vontra::StandIns {

/// The menu's home, also while a mission waits: there is no map yet.
class MainMenu final : public BaseView,
                       public virtual IMainUIView,
                       public virtual IMapView,
                       public virtual IReturnablePanel {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IOptionsUIView> optionsView;
    Inject<IYesNoView> yesNoView;
    Inject<IPreferenceManager> preferenceManager;
    Inject<Device> device;

    ViewType GetViewType() const override { return ViewType::Content; }

    void Open() override {
        BaseView::Open();
        ToggleWaysBack(false);
    }
    void Close() override {
        BaseView::Close();
        ToggleWaysBack(true);
    }
    void SetPanelStatus(const ReturnablePanelStatus*) override { ToggleWaysBack(false); }
    void ToggleWaysBack(bool status) {
        menuToolbarView->SetGoToMenuButtonStatus(status);
        menuToolbarView->ToggleBackButtonStatus(status);
    }

    void HANDLER(ContinueClicked)() { canvasManager->OpenSceneView(); }
    void HANDLER(OptionsClicked)() { optionsView->Open(); }
    void HANDLER(ExitClicked)() {
        yesNoView->OpenWithSpecificConfig({
            .FirstButtonConfig = {.ButtonTextKey = "YES", .ClickAction = [this] { Exit(); }},
            .SecondButtonConfig = {.ButtonTextKey = "NO", .IsHighlight = true},
            .MessageKey = "DO YOU WANT TO QUIT?",
        });
    }
    void Exit() {
        preferenceManager->EmergencySave();
        device->Quit();
    }
};

}  // namespace Vontra::StandIns
