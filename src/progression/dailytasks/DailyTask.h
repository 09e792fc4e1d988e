#pragma once

#include <set>

#include "progression/dailytasks/DailyTaskInfo.h"

namespace Vontra::Zan::Global::DailyTasks {

/// One of today's tasks. Its seed says all that it wants, so that is all that is saved of it beside the progress.
class DailyTask {
public:
    DailyTask(const BaseDailyTaskInfo& info, int seed, float progress, bool isRewardTaked);

    /// Whether it brings him nearer. After the last one nothing does.
    bool ReceiveEvent(const Fact& fact);
    void SetRewardTaked() { isRewardTaked = true; }

    const BaseDailyTaskInfo& GetInfo() const { return *info; }
    const DailyTaskTarget& GetTarget() const { return target; }
    int GetCount() const { return count; }
    float GetProgress() const { return static_cast<float>(count) / static_cast<float>(target.Count); }  ///< 0 to 1
    bool IsFinished() const { return count >= target.Count; }
    bool IsCanTakeReward() const { return IsFinished() && !isRewardTaked; }

private:
    const BaseDailyTaskInfo* info;
    DailyTaskTarget target;
    int count;
    bool isRewardTaked;
    std::set<int> countedVehicles;  // ids: he may get into one again
};

}  // namespace Vontra::Zan::Global::DailyTasks
