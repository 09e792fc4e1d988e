#pragma once

#include <memory>
#include <string>

#include "engine/app/Options.h"
#include "engine/data/Describe.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/files/FolderLock.h"
#include "engine/ui/cards/WidgetCards.h"
#include "engine/window/WindowSettings.h"

namespace engine {

class EndSignals;
class FramePacer;
class GameWindow;
class ScriptPlayer;
class Window;

/// data/game.json5
struct GameSettings {
    std::string FIELD(title);
    std::string FIELD(firstScene);
};

/// The running program: a world with the engine's systems, and the loop that drives it.
class App {
public:
    explicit App(const Options& options);
    ~App();

    /// Until the game or its script ends; the answer is the program's exit code.
    int Run();

    World& GetWorld() { return world; }

private:
    void OpenWindow();
    void AddSystems();
    void AddScript();
    void RunSimulated(const EndSignals& endSignals);
    void RunForPlayer(const EndSignals& endSignals);
    void Repaint();
    void WaitForFocus(FramePacer& pacer, const EndSignals& endSignals);
    bool SaveAll();
    int End();
    bool IsWatched();  ///< by a player, whom a notice reaches

    const Options options;
    const std::string saves;
    const FolderLock lock{saves};
    Files files;
    GameSettings settings;
    WidgetCards cards{world};
    std::unique_ptr<Window> window;  // none in a run without pictures that nobody sees
    World world;
    GameWindow* screen = nullptr;
    ScriptPlayer* script = nullptr;
    float simulatedFrame = 1.0f / 60;  // s, of each frame in headless and scripted runs
};

}  // namespace engine
