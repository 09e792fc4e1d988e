#pragma once

#include "core/container/GlobalContext.h"
#include "engine/app/App.h"
#include "tests/engine/platform/TestFolder.h"

/// The whole program on its real data, without a window and with nothing saved.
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

    TestFolder saves;
    engine::App app{{.headless = true, .seed = 1, .saves = saves.path, .data = GAME_DATA}};
    engine::World& world = app.GetWorld();
};
