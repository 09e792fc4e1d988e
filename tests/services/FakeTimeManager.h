#pragma once

#include "engine/base/Tracked.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra {

/// Tells the time that a test says.
struct FakeTimeManager : virtual ITimeManager {
    std::optional<DateTime> now;                ///< none: the server doesn't answer
    DateTime local = DateTime(2030, 1, 7, 12);  ///< of this machine

    explicit FakeTimeManager(std::optional<DateTime> now = DateTime(2030, 1, 1, 10)) : now(now) {}

    void Pass(double seconds) { now = *now + TimeSpan::FromSeconds(seconds); }

    std::optional<DateTime> GetServerTime() const override { return now; }
    bool IsInited() const override { return true; }
    DateTime GetCurrentDateTime() const override { return local; }
    double GetCurrentUTCUnixMilliseconds() const override { return 0; }
};

/// The same, where nothing else is wanted of the fake.
struct FakeClock : Tracked, FakeTimeManager {
    using FakeTimeManager::FakeTimeManager;
};

}  // namespace Vontra
