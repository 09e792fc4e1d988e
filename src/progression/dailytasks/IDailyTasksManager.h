#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "progression/dailytasks/DailyTaskInfo.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::DailyTasks {

struct DailyTaskEvent : BaseEvent {};
struct DailyTasksChangeCountEvent : DailyTaskEvent {};  ///< he has come farther, or has taken a reward
struct DailyTasksChangedEvent : DailyTaskEvent {};      ///< there are others now
struct DailyTasksEventParametrs {
    int DailyTasksCount = 0;
    int RewardReadyCount = 0;  ///< that he can take
};

/// What a row of the screen shows.
struct DailyTaskViewInfo {
    std::string Icon;
    std::string Description, SubDescription;
    DailyTaskDifficult Difficult{};
    float Progress = 0;  ///< 0 to 1
    std::string ProgressText;
    bool IsFinished = false;
    bool IsCanTakeReward = false;
    std::vector<ItemViewInfo> Rewards;
};

/// Five tasks for each day of the server's time, and one more reward for all of them. There are none before the server
/// has told the time.
class IDailyTasksManager : public virtual IBean,
                           public virtual IEventController<DailyTaskEvent, DailyTasksEventParametrs> {
public:
    static constexpr int TasksPerDay = 5;

    virtual bool IsTasksInited() const = 0;
    virtual int GetDailyTasksCount() const = 0;
    virtual DailyTaskViewInfo GetDailyTaskViewInfoAtIndex(int index) const = 0;
    virtual void TakeTaskRewardsAtIndex(int index) = 0;

    virtual std::vector<ItemViewInfo> GetFinishRewards() const = 0;
    virtual int GetFinishedCount() const = 0;
    virtual float GetOverallProgress() const = 0;  ///< 0 to 1
    virtual bool IsCanTakeFinishRewards() const = 0;
    virtual void TakeFinishRewards() = 0;

    /// Once a day an advert pays for it, if there is one now.
    virtual bool IsCanChangeTaskForADS() const = 0;
    virtual void ChangeTaskForADS(int index) = 0;
    virtual int GetChangeTaskPrice() const = 0;           ///< gems
    virtual std::string GetChangeTaskSprite() const = 0;  ///< of what pays for it now
    /// For gems. Nothing happens if he can't pay.
    virtual void ChangeTask(int index) = 0;

    virtual void DailyTasksViewOnOpen() = 0;
};

}  // namespace Vontra::Zan::Global::DailyTasks
