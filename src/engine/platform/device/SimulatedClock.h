#pragma once

#include "engine/objects/System.h"
#include "engine/objects/Time.h"
#include "engine/platform/device/SystemClock.h"

namespace engine {

/// Goes with the frames of a world, so that scripts and tests see the same dates each time.
class SimulatedClock final : public SystemClock, public System {
public:
    /// With a file it goes on where it was when the last world that used this file ended.
    explicit SimulatedClock(const Time& time, std::string file = {});
    ~SimulatedClock() override;

    DateTime UtcNow() const override { return start + TimeSpan::FromSeconds(Uptime()); }
    double Uptime() const override { return time.UnscaledNow() + slept; }
    /// As if someone had set the clock.
    void Shift(TimeSpan length);
    /// As if the machine had slept, or the game had lain in the background.
    void Sleep(double seconds);

private:
    void Keep() const;

    const Time& time;
    const std::string file;
    double slept = 0;                                     // s; also what has passed before this world began
    DateTime start{2030, 5, 1, 12, 0, 0, DateKind::Utc};  // a Wednesday
};

}  // namespace engine
