#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <stdexcept>
#include <string>
#include <vector>

#include "bench/ProcessorTime.h"
#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/render/Graphics.h"
#include "player/manager/IPlayerManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "tests/NewcomerFolder.h"
#include "tests/npc/StopWalkers.h"
#include "world/locationlimiter/ILocationLimiterManager.h"

/// The game in the city, without a window, for who has finished the quest that begins by itself. With a folder, a
/// script runs beside what the program does, such as "film chase 600 60"; its pictures go there.
class CitySession {
public:
    explicit CitySession(const std::string& pictures = "", const std::string& script = "", uint64_t seed = 1,
                         int width = 960, int height = 540)
        : app(OptionsFor(pictures, script, seed, width, height)), world(app.GetWorld()) {
        world.Get<engine::Graphics>().SetSeen(true);  // what a window costs the game belongs to it
        world.GetScenes().Load("Menu", engine::LoadMode::Single);
        Run(1);
        // How he likes the game is asked after seven minutes, and stops it.
        Vontra::GlobalContext::Instance(world).GetBean<Vontra::IPreferenceManager>().SaveValue("NeedShowRateUs", false);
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
    /// The pavements are empty from now on.
    void StopWalkers() { Vontra::StopWalkers(world); }
    static constexpr engine::Vec3 Centre{30, 0.2f, 0};  ///< far from the other parts
    /// Besides its centre all six parts of the city are there, which makes it twice as large, or none of them; until
    /// the player is put somewhere else.
    void SetParts(bool areThere) {
        using namespace Vontra;
        dynamic_cast<engine::Component&>(Bean<ILocationLimiterManager>()).SetEnabled(false);
        Run(3);  // what is on its way can't be stopped
        for (const std::string part : {"Beach", "Casino", "Desert", "Docks", "Elite", "Ghetto"}) {
            const std::string scene = part + "SubScene";
            if (areThere == static_cast<bool>(world.GetScenes().Find(scene))) continue;
            auto& scenes = GlobalContext::Instance(world).GetBean<ILoadSceneManager>();
            if (areThere) {
                scenes.LoadScene(scene, engine::LoadMode::Additive);
            } else {
                scenes.UnloadScene(scene);
            }
        }
        Run(5);
    }
    /// Microseconds a frame with one physics step. The slowest few don't count, since the machine may be busy.
    double FrameTime(int frames = 1000) {
        std::vector<double> times;
        for (int i = 0; i < frames; ++i) {
            const double start = ProcessorTime();
            world.RunFrame(engine::Time::Step);
            times.push_back(ProcessorTime() - start);
        }
        std::ranges::sort(times);
        times.resize(times.size() * 19 / 20);
        return std::accumulate(times.begin(), times.end(), 0.0) / static_cast<double>(times.size());
    }

private:
    engine::Options OptionsFor(const std::string& pictures, const std::string& script, uint64_t seed, int width,
                               int height) {
        engine::Options options{.headless = true,
                                .seed = seed,
                                .saves = saves.path,
                                .cache = GAME_DATA "/../build/cache",
                                .data = GAME_DATA};
        if (!script.empty()) {
            std::ofstream(saves.path + "/session.play") << script << "\n";
            options.script = saves.path + "/session.play";
        }
        if (pictures.empty()) return options;
        options.pictures = pictures;
        options.width = width;
        options.height = height;
        return options;
    }

    NewcomerFolder saves;
    engine::App app;

public:
    engine::World& world;
};

/// Of an odd number of measures.
inline double Middle(std::vector<double> measures) {
    std::ranges::sort(measures);
    return measures[measures.size() / 2];
}
