#pragma once

#include "engine/base/Tracked.h"
#include "services/gamemechanic/IGameMechanicManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra {

/// Tells the time, and whether the player has what a test is about.
struct FakeServer : Tracked, virtual ITimeManager, virtual IGameMechanicManager {
    std::optional<DateTime> now = DateTime(2030, 1, 1, 10);  ///< none: it doesn't answer
    bool isOn = true;

    std::optional<DateTime> GetServerTime() const override { return now; }
    bool IsInited() const override { return true; }
    DateTime GetCurrentDateTime() const override { return {}; }
    double GetCurrentUTCUnixMilliseconds() const override { return 0; }

    void ChangeGameStage(GameMechanicStageType) override {}
    void RegisterGameMechanic(GameMechanicType, IGameMechanicRelated&) override {}
    void DeregisterGameMechanic(GameMechanicType, IGameMechanicRelated&) override {}
    bool GetMechanicState(GameMechanicType) const override { return isOn; }
};

}  // namespace Vontra
