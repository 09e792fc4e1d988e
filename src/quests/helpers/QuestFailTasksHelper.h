#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {
class AbstractTask;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// What still happens when a quest is lost, or when he should die in it. Until then the quest steps over these tasks.
class QuestFailTasksHelper : public Helper {
public:
    virtual void SetFailsTasks(const std::vector<Tasks::AbstractTask*>& tasks);  ///< of the running quest, in order
    virtual bool IsFailTask(const Tasks::AbstractTask& task) const;
    virtual bool IsCanRunTask(const Tasks::AbstractTask& task) const;  ///< others always can
    /// False after the last one, when the quest is lost for good; who was to die has died then.
    virtual bool IsCanRunNextTask(const Tasks::AbstractTask& completedTask);
    /// Whether the quest is lost now. Otherwise the first of these tasks begins, or they go on.
    virtual bool TryToFailQuest();
    /// Whether he lives until the last of them is over.
    virtual bool TryToSavePlayer(Action<void()> dieAction);
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
