#pragma once

#include "engine/base/Action.h"
#include "quests/questmanager/IQuestAction.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {
struct QuestReferencesContainer;
}

namespace Vontra::Zan::Mission::QuestManager::Tasks {

enum class TaskStatus {
    Finished,  ///< the quest goes on with the next task
    Failed     ///< it goes back to the one before; who wants to lose it all calls FailCurrentQuest
};

/// A step of a quest, as the quest sees it.
class IQuestTask : public IQuestAction {
public:
    virtual void MakeGlobalReference(const Helpers::QuestReferencesContainer& refs) = 0;
    virtual void StartTask(Action<void(TaskStatus)> reactionOnChangeTaskStatus) = 0;
    virtual void UpdateProcess() = 0;  ///< each frame while it is its turn
    /// The quest ends while it is its turn: it lets go of all that it holds.
    virtual void QuestFinished(bool isComplete) = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
