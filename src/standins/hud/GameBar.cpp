#include "engine/ui/Handler.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/panelmanager/BaseView.h"
#include "standins/hud/IWalkHint.h"
#include "ui/hud/ICommonGameView.h"

namespace Vontra::StandIns {

/// The way to the menu: the game has nothing else to tell yet.
class GameBar final : public BaseView, public virtual ICommonGameView {
    COMPONENT()

    Inject<ICanvasManager> canvasManager;
    Inject<IWalkHint> walkHint;

    bool isHintShown = false;

    ViewType GetViewType() const override { return ViewType::Toolbar; }
    void Open() override {
        BaseView::Open();
        if (!std::exchange(isHintShown, true)) walkHint->Open();
    }
    void HANDLER(MenuClicked)() { canvasManager->OpenGlobalView(GlobalView::Menu); }
};

}  // namespace Vontra::StandIns
