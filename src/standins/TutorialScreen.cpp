/*
 * Points the player on from one part of the screen to another for as long as he waits. The click
 * handler ends this, notes the tutorial as passed and starts the global game.
 */
#include "engine/objects/Routine.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Handler.h"
#include "engine/ui/RectTransform.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/uipointer/IUIPointerManager.h"
#include "standins/hud/NoControls.h"

namespace Vontra::StandIns {

/// There is no tutorial yet: its one button does what skipping it will do.
class TutorialScreen final : public NoControls {
    COMPONENT()

    Inject<IPreferenceManager> preferenceManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<IUIPointerManager> uiPointerManager;

    Ref<RectTransform> PART(pointFrom);
    Ref<RectTransform> PART(pointTo);

    static constexpr float Patience = 3;  // s, before the player is shown where to go on

    ViewType GetViewType() const override { return ViewType::Content; }
    void OnEnabled() override { Start(PointAtStart()); }
    Routine PointAtStart() {
        for (;;) {
            // The wait comes first in the loop: a player who clicks within 3 seconds sees no
            // arrow, one who lingers is shown it at about 3, 6 and 9 seconds.
            co_await Seconds(Patience);
            uiPointerManager->ShowPointer(UIPointerType::TripleArrow, pointTo->GetCanvas()->Pose(),
                                          pointFrom->Pose().Position(), pointTo->Pose().Position());
        }
    }

    void HANDLER(StartClicked)() {
        uiPointerManager->StopShow();
        // The flag is handed over for saving before the game mode is asked to run.
        preferenceManager->SaveValue("TutorialIsPassedKey", true);
        gameModeManager->RunGameMode(GameModeType::GlobalGame);
    }
};

}  // namespace Vontra::StandIns
