#pragma once

#include "services/content/IInfo.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::DailyRewards {

struct RewardDay {
    std::vector<Reward> FIELD(rewards);
};

/// What he gets on the days of a week, if he comes each day; else it takes him longer.
struct RewardWeek final : IInfo {
    RECORD()
    std::vector<RewardDay> FIELD(daysWithRewards);

    std::string Complaint(const IDatabaseManager&) const override {
        if (daysWithRewards.empty()) return "it has no days";
        return daysWithRewards[0].rewards.empty() ? "its first day has no rewards" : "";
    }
};

}  // namespace Vontra::Zan::Global::DailyRewards
