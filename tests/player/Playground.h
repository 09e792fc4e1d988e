#pragma once

#include "core/container/SceneContext.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/input/IInputManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"
#include "world/water/IWaterManager.h"

/// The whole game, with its player in one of its modes.
struct PlayedGame : Game {
    explicit PlayedGame(const char* mode) {
        Get<Vontra::IGameModeManager>().RunGameMode(mode);
        Run(1);
    }
    /// A manager of the mission's container.
    template <class T>
    T& Bean() {
        return Vontra::SceneContext::Instance(world).GetBean<T>();
    }

    Vontra::IPlayerManager& Player() { return Bean<Vontra::IPlayerManager>(); }
    void Put(engine::Vec3 place, float heading = 0) {
        Player().TeleportPlayer(place, engine::Quat::Euler(0, heading, 0), true);
    }
    void Press(Vontra::InputType type, float value = 1) { Get<Vontra::IInputManager>().RaiseInputEvent(type, value); }
    void Tap(Vontra::InputType type) {
        Press(type);
        Run(0.04f);
        Press(type, 0);
    }
    /// Whether that is what he does.
    template <class Mode>
    bool Does() {
        return Bean<Vontra::ICurrentActorProcessor>().GetCurrentActor() == &Bean<Mode>();
    }
};

/// Where there is room to fall, and water in the pool.
struct Playground : PlayedGame {
    Playground() : PlayedGame("Playground") {
        Bean<Vontra::IWaterManager>().AddBounds(engine::Bounds::Between({-60, -3, -10}, {-40, -0.25f, 20}));
    }
};
