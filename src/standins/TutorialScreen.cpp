#include "engine/ui/Handler.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/panelmanager/BaseView.h"
#include "services/preferences/IPreferenceManager.h"
#include "ui/hud/IDefaultView.h"

namespace Vontra::StandIns {

/// There is no tutorial yet: its one button does what skipping it will do.
class TutorialScreen final : public BaseView, public virtual IDefaultView {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;
    Inject<IGameModeManager> gameModeManager;

    ViewType GetViewType() const override { return ViewType::Content; }
    void HANDLER(StartClicked)() {
        preferenceManager->SaveValue("TutorialIsPassedKey", true);
        gameModeManager->RunGameMode(GameModeType::GlobalGame);
    }
};

}  // namespace Vontra::StandIns
