#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "engine/base/TimeSpan.h"
#include "progression/dailyrewards/RewardWeek.h"

namespace Vontra::Zan::Global::DailyRewards {

/// Where he is in the calendar.
struct CalendarPage {
    static constexpr int NoDay = -1;

    const RewardWeek* week = nullptr;
    int acceptedDays = 0;    ///< of this week; he takes them in their order
    int currentDay = NoDay;  ///< that he can take now
};

/// One present for every 24 hours of the server's time. Who stays away loses none.
class IDailyRewardManager : public virtual IBean {
public:
    virtual bool DoesAnyDailyRewardAvailable() const = 0;
    /// Until the next one. None without the server's time.
    virtual std::optional<TimeSpan> GetTimeToReward() const = 0;
    /// Turns the page when a week is over and the next present is due.
    virtual CalendarPage GetCurrentWeekRewards() = 0;
    /// Returns what he got: nothing when none is due.
    virtual std::vector<Reward> GiveCurrentDayReward() = 0;
};

}  // namespace Vontra::Zan::Global::DailyRewards

namespace Vontra {
using namespace Zan::Global::DailyRewards;
}
