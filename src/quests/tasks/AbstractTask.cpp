#include "quests/tasks/AbstractTask.h"

#include "engine/base/Log.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

void AbstractTask::StartTask(Action<void(TaskStatus)> reactionOnChangeTaskStatus) {
    taskStatusChange = std::move(reactionOnChangeTaskStatus);
    SetUpTask();
}

void AbstractTask::Report(TaskStatus status) {
    const auto report = std::exchange(taskStatusChange, {});  // its next start may come within this call
    report(status);
}

void AbstractTask::GiveUp(const std::string& reason) {
    LogWarning(Owner().Path() + ": the quest is lost: " + reason);
    QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::SomethingGone);
}

void AbstractTask::PlayerWasDie() { QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::Died); }

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
