/*
 * Watches the back key each frame and offers a press to the mission's panels, then to the menu's.
 * Presses are ignored while the loading view is active or while a tutorial runs outside the global
 * view.
 */
#include <algorithm>

#include "core/Manager.h"
#include "engine/input/Bindings.h"
#include "engine/ui/Widgets.h"
#include "services/backbutton/IBackButtonManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::Zan::Common::BackButton {

class BackButtonManager final : public Component, public virtual IBackButtonManager {
    COMPONENT()

    Inject<IPanelManager> panelManager;  // the menu's
    InjectMission<IPanelManager> missionPanelManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ILoadingView> loadingView;
    Inject<Widgets> widgets;

    void OnFrame() override {
        if (!loadingView->IsActive() && !IsGuided() && WasBackKeyPressed()) BackClick();
    }
    /// Who learns the game can leave the menu, but nothing that shows in the city.
    bool IsGuided() const {
        return gameModeManager->CurrentGameMode() == GameModeType::Tutorial && !canvasManager->IsInGlobalView();
    }
    bool WasBackKeyPressed() const {
        // The keys come from the "Back" binding; without such a binding nothing counts as pressed.
        const Binding* const back = widgets->GetBindings().Find("Back");
        const auto isPressed = [this](Key key) { return widgets->WasFreelyPressed(key); };
        return back && std::ranges::any_of(back->keys, isPressed);
    }
    void BackClick() {
        // False as well when there is no mission, so the press then goes straight to the menu.
        const bool isDone =
            missionPanelManager && missionPanelManager->TryProcessBackButtonClick(CanSwitchCanvas::No);
        // Only the menu's panels may switch the canvas, and only when the mission's have not used
        // the press.
        if (!isDone) panelManager->TryProcessBackButtonClick(CanSwitchCanvas::Yes);
    }
};

}  // namespace Vontra::Zan::Common::BackButton
