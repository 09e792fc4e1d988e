#include "core/Manager.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "services/gamemode/IGameModeManager.h"

namespace Vontra::Zan::Global::GameMode {

/// Lets scripts go right into the game: `mode GlobalGame`, and `mode None` back to the menu.
class GameModeCommand final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IGameModeManager> gameModeManager;

    void PostResolved() override {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add("mode", [this](ScriptWords words) {
            gameModeManager->RunGameMode(words.Text());
            return CommandState::Done;
        });
    }
};

}  // namespace Vontra::Zan::Global::GameMode
