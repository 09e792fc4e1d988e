#pragma once

#include "core/container/SceneContext.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"

/// The whole game, with its player on the main street.
struct Mission : Game {
    Mission() {
        Get<Vontra::IGameModeManager>().RunGameMode("GlobalGame");
        Run(1);
    }
    /// A manager of the mission's container.
    template <class T>
    T& Bean() {
        return Vontra::SceneContext::Instance(world).GetBean<T>();
    }
};
