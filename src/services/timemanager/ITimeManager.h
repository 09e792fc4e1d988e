#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/DateTime.h"

namespace Vontra::Zan::Global::TimeManager {

struct TimeManagerEvent : BaseEvent {};
struct ServerTimeSyncEvent : TimeManagerEvent {};  // the server has told the time

struct TimeManagerEventParams {
    DateTime ServerTime;  ///< UTC
};

/// Some clock was ahead when that moment was saved: whoever waits for it would wait for long. A minute is no more than
/// a correction.
constexpr bool WasClockAhead(DateTime saved, DateTime now) { return saved > now + TimeSpan(TimeSpan::TicksPerMinute); }

/// What time it is. Whatever goes by days asks for the server's time, since players can set the clock of their machine,
/// and stands still while there is none.
class ITimeManager : public virtual IBean, public virtual IEventController<TimeManagerEvent, TimeManagerEventParams> {
public:
    virtual std::optional<DateTime> GetServerTime() const = 0;  ///< UTC
    /// Negative before that moment. None as long as there is no server's time.
    std::optional<float> SecondsSince(DateTime moment) const {
        const std::optional<DateTime> now = GetServerTime();
        if (!now) return {};
        return static_cast<float>((*now - moment).TotalSeconds());
    }
    /// Until midnight by that clock, when whatever goes by days begins anew.
    std::optional<TimeSpan> TimeToNextDay() const {
        const std::optional<DateTime> now = GetServerTime();
        if (!now) return {};
        return TimeSpan(TimeSpan::TicksPerDay - now->TimeOfDay().Ticks());
    }
    virtual bool IsInited() const = 0;  ///< the server has been asked, perhaps in vain

    // By the clock of this machine.
    virtual DateTime GetCurrentDateTime() const = 0;  ///< local
    virtual double GetCurrentUTCUnixMilliseconds() const = 0;
};

}  // namespace Vontra::Zan::Global::TimeManager

namespace Vontra {
using namespace Zan::Global::TimeManager;
}
