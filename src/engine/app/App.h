#pragma once

#include <string>

#include "engine/app/Options.h"
#include "engine/data/Describe.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"

namespace engine {

class ScriptPlayer;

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
    static constexpr float simulatedFrame = 1.0f / 60;  ///< s, of each frame in headless and scripted runs

    const Options options;
    Files files;
    World world;
    ScriptPlayer* script = nullptr;
};

}  // namespace engine
