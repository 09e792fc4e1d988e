#pragma once

#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "tests/NewcomerFolder.h"

/// The whole program on its real data, without a window. The player has only said who he is, and finished the quest
/// that begins by itself.
struct Game {
    explicit Game(const char* firstScene = "Menu") {
        world.GetScenes().Load(firstScene, engine::LoadMode::Single);
        Run(1);
    }

    /// A manager of the menu's container.
    template <class T>
    T& Get() {
        return Vontra::GlobalContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        for (const double end = world.GetTime().UnscaledNow() + seconds; world.GetTime().UnscaledNow() < end;) {
            world.RunFrame(engine::Time::Step);
        }
    }

    /// False when that doesn't happen in time.
    template <class Condition>
    bool RunUntil(float seconds, Condition condition) {
        for (float time = 0; time < seconds && !condition(); time += 0.02f) Run(0.01f);
        return condition();
    }

    /// A part of the city. Nobody is there, so it soon goes again.
    engine::Scene& LoadPlace(const std::string& name) {
        engine::Scenes& scenes = world.GetScenes();
        Get<Vontra::ILoadSceneManager>().LoadScene(name, engine::LoadMode::Additive);
        for (int i = 0; i < 200 && !(scenes.Find(name) && scenes.Find(name)->IsLoaded()); ++i) Run(0.02f);
        if (!scenes.Find(name) || !scenes.Find(name)->IsLoaded()) throw std::runtime_error(name + " doesn't come");
        return *scenes.Find(name);
    }

    /// Once all of it has come.
    void UnloadPlace(const std::string& name) {
        for (int i = 0; i < 200 && world.GetScenes().Find(name); ++i) {
            Get<Vontra::ILoadSceneManager>().UnloadScene(name);
            Run(0.02f);
        }
        if (world.GetScenes().Find(name)) throw std::runtime_error(name + " doesn't go");
    }

    NewcomerFolder saves;
    engine::App app{
        {.headless = true, .seed = 1, .saves = saves.path, .cache = GAME_DATA "/../build/cache", .data = GAME_DATA}};
    engine::World& world = app.GetWorld();
};
