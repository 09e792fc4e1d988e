#include <algorithm>

#include "core/Manager.h"
#include "engine/input/Bindings.h"
#include "engine/ui/Widgets.h"
#include "services/backbutton/IBackButtonManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::Zan::Common::BackButton {

class BackButtonManager final : public Component, public virtual IBackButtonManager {
    COMPONENT()

    Inject<IPanelManager> panelManager;  // the menu's
    Inject<IGameModeManager> gameModeManager;
    Inject<ILoadingView> loadingView;
    Inject<Widgets> widgets;

    Ref<IPanelManager> currentLocalPanelManager;  // the mission's

    void PanelManagerResolved(IPanelManager& resolvedPanelManager) override {
        if (&resolvedPanelManager != &*panelManager) currentLocalPanelManager = &resolvedPanelManager;
    }

    void OnFrame() override {
        if (loadingView->IsActive() || gameModeManager->CurrentGameMode() == GameModeType::Tutorial) return;
        if (WasBackKeyPressed()) BackClick();
    }
    bool WasBackKeyPressed() const {
        const Binding* const back = widgets->GetBindings().Find("Back");
        const auto isPressed = [this](Key key) { return widgets->WasFreelyPressed(key); };
        return back && std::ranges::any_of(back->keys, isPressed);
    }
    void BackClick() {
        const bool isDone =
            currentLocalPanelManager && currentLocalPanelManager->TryProcessBackButtonClick(CanSwitchCanvas::No);
        if (!isDone) panelManager->TryProcessBackButtonClick(CanSwitchCanvas::Yes);
    }
};

}  // namespace Vontra::Zan::Common::BackButton
