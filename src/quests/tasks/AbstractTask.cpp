#include "quests/tasks/AbstractTask.h"

#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

void AbstractTask::StartTask(Action<void(TaskStatus)> reactionOnChangeTaskStatus) {
    taskStatusChange = std::move(reactionOnChangeTaskStatus);
    SetUpTask();
}

void AbstractTask::Report(TaskStatus status) {
    const auto report = std::exchange(taskStatusChange, {});  // its next start may come within this call
    report(status);
}

void AbstractTask::PlayerWasDie() { QuestReferences->QuestManagerInstance->FailCurrentQuest(); }

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
