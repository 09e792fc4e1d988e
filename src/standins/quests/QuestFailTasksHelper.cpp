#include "quests/helpers/QuestFailTasksHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestFailTasksHelper::SetFailsTasks(const std::vector<Tasks::AbstractTask*>&) {}
bool QuestFailTasksHelper::IsFailTask(const Tasks::AbstractTask&) const { return false; }
bool QuestFailTasksHelper::IsCanRunTask(const Tasks::AbstractTask&) const { return true; }
bool QuestFailTasksHelper::IsCanRunNextTask(const Tasks::AbstractTask&) { return true; }
bool QuestFailTasksHelper::TryToFailQuest() { return true; }
bool QuestFailTasksHelper::TryToSavePlayer(Action<void()>) { return false; }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
