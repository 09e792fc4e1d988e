/*
 * Reads the system's real-time clock for the date and its boot clock for the uptime.
 */
#include "engine/platform/device/DesktopClock.h"

#include <ctime>

namespace engine {

DateTime DesktopClock::UtcNow() const {
    timespec now{};
    clock_gettime(CLOCK_REALTIME, &now);
    const TimeSpan fraction(now.tv_nsec / 100);
    return DateTime::FromUnixMilliseconds(1000.0 * static_cast<double>(now.tv_sec)) + fraction;
}

double DesktopClock::Uptime() const {
    timespec now{};
    // This clock also runs while the machine sleeps, and setting the date doesn't move it.
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + 1e-9 * static_cast<double>(now.tv_nsec);
}

}  // namespace engine
