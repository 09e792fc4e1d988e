#include "engine/ui/Handler.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::StandIns {

/// The way to the menu: the game has nothing else to tell yet.
class GameBar final : public BaseView, public virtual ICommonGameView {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    void HANDLER(MenuClicked)() { canvasManager->OpenGlobalView(GlobalView::Menu); }
};

}  // namespace Vontra::StandIns
