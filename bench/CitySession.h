#pragma once

#include <fstream>
#include <stdexcept>
#include <string>

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/engine/platform/TestFolder.h"

/// The game in the city, without a window. With a folder, a script runs beside what the program does, such as
/// "film chase 600 60"; its pictures go there.
class CitySession {
public:
    explicit CitySession(const std::string& pictures = "", const std::string& script = "", uint64_t seed = 1)
        : app(OptionsFor(pictures, script, seed)), world(app.GetWorld()) {
        world.GetScenes().Load("Menu", engine::LoadMode::Single);
        Run(1);
        Vontra::GlobalContext::Instance(world).GetBean<Vontra::IGameModeManager>().RunGameMode("GlobalGame");
        Vontra::GlobalContext::Instance(world).GetBean<Vontra::ICanvasManager>().OpenSceneView();
        Run(3);
    }

    template <class T>
    T& Bean() {
        return Vontra::SceneContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += engine::Time::Step) world.RunFrame(engine::Time::Step);
    }
    void Stand(engine::Vec3 place, float heading = 0) {
        Bean<Vontra::IPlayerManager>().TeleportPlayer(place, engine::Quat::Euler(0, heading, 0), true);
    }

private:
    engine::Options OptionsFor(const std::string& pictures, const std::string& script, uint64_t seed) {
        engine::Options options{.headless = true, .seed = seed, .saves = saves.path, .data = GAME_DATA};
        if (pictures.empty()) return options;
        std::ofstream(saves.path + "/session.play") << script << "\n";
        options.script = saves.path + "/session.play";
        options.pictures = pictures;
        options.width = 960;
        options.height = 540;
        return options;
    }

    TestFolder saves;
    engine::App app;

public:
    engine::World& world;
};
