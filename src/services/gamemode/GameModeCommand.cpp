#include "core/ScriptCommands.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"

namespace Vontra::Zan::Global::GameMode {

/// Lets scripts go right into the game: `mode GlobalGame`, and `mode None` back to the menu.
class GameModeCommand final : public ScriptCommands {
    COMPONENT()

    Inject<IGameModeManager> gameModeManager;
    Inject<ICanvasManager> canvasManager;

    void PostResolved() override {
        Add("mode", [this](ScriptWords& words) { GoTo(words.Text()); });
    }
    void GoTo(const std::string& mode) {
        gameModeManager->RunGameMode(mode);
        mode == GameModeType::None ? canvasManager->OpenGlobalView(GlobalView::Menu) : canvasManager->OpenSceneView();
    }
};

}  // namespace Vontra::Zan::Global::GameMode
