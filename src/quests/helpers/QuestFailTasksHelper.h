#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/base/Action.h"
#include "player/dontdie/IDontDieManager.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {
class AbstractTask;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What still happens when a quest is lost, or when he should die in it. Until then the quest steps over these tasks.
class QuestFailTasksHelper final : public Helper, public IGodPatron {
public:
    /// How the running quest turns to another of its tasks.
    void SetJump(Action<void(const Tasks::AbstractTask&)> jump) { jumpToTask = std::move(jump); }

    void SetFailsTasks(const std::vector<Tasks::AbstractTask*>& tasks);  ///< of the running quest, in order
    bool IsFailTask(const Tasks::AbstractTask& task) const;
    bool IsCanRunTask(const Tasks::AbstractTask& task) const;  ///< others always can
    /// False after the last one, when the quest is lost for good; who was to die has died then.
    bool IsCanRunNextTask(const Tasks::AbstractTask& completedTask);
    /// Whether the quest is lost now. Otherwise the first of these tasks begins, or they go on.
    bool TryToFailQuest();
    /// Whether he lives until the last of them is over.
    bool TryToSavePlayer(Action<void()> dieAction);

    void ResetHelper() override;

private:
    enum class HelperState { NormalTasks, FailTasks, FailTasksCompleted };

    void BeginFailTasks();
    /// The one who was to die then.
    Action<void()> TakeDieAction();

    Inject<IDontDieManager> dontDieManager;
    Action<void(const Tasks::AbstractTask&)> jumpToTask;
    std::vector<Ref<Tasks::AbstractTask>> currentFailTasks;
    HelperState currentState = HelperState::NormalTasks;
    Action<void()> currentDieAction;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
