#pragma once

#include "services/gamemechanic/IGameMechanicManager.h"
#include "tests/services/FakeTimeManager.h"

namespace Vontra {

/// Tells the time, and whether the player has what a test is about.
struct FakeServer : FakeClock, virtual IGameMechanicManager {
    using FakeClock::FakeClock;

    bool isOn = true;

    void ChangeGameStage(GameMechanicStageType) override {}
    void RegisterGameMechanic(GameMechanicType, IGameMechanicRelated&) override {}
    void DeregisterGameMechanic(GameMechanicType, IGameMechanicRelated&) override {}
    bool GetMechanicState(GameMechanicType) const override { return isOn; }
};

}  // namespace Vontra
