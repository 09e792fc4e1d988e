#include "quests/helpers/QuestFailTasksHelper.h"

#include <algorithm>

#include "quests/tasks/AbstractTask.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestFailTasksHelper::SetFailsTasks(const std::vector<AbstractTask*>& tasks) {
    currentFailTasks.assign(tasks.begin(), tasks.end());
}

bool QuestFailTasksHelper::IsFailTask(const AbstractTask& task) const {
    return std::ranges::any_of(currentFailTasks, [&](const Ref<AbstractTask>& each) { return each.Get() == &task; });
}

bool QuestFailTasksHelper::IsCanRunTask(const AbstractTask& task) const {
    return currentState == HelperState::FailTasks || !IsFailTask(task);
}

bool QuestFailTasksHelper::IsCanRunNextTask(const AbstractTask& completedTask) {
    if (currentState != HelperState::FailTasks || currentFailTasks.empty()) return true;
    if (currentFailTasks.back().Get() != &completedTask) return true;
    currentState = HelperState::FailTasksCompleted;
    TakeDieAction()();
    return false;
}

bool QuestFailTasksHelper::TryToFailQuest() {
    if (currentFailTasks.empty() || currentState == HelperState::FailTasksCompleted) return true;
    if (currentState == HelperState::NormalTasks) BeginFailTasks();
    return false;
}

bool QuestFailTasksHelper::TryToSavePlayer(Action<void()> dieAction) {
    if (currentFailTasks.empty()) return false;
    TakeDieAction();
    currentDieAction = std::move(dieAction);
    dontDieManager->AddGodPatron(*this);
    BeginFailTasks();
    return true;
}

void QuestFailTasksHelper::BeginFailTasks() {
    currentState = HelperState::FailTasks;
    jumpToTask(*currentFailTasks.front());
}

Action<void()> QuestFailTasksHelper::TakeDieAction() {
    if (currentDieAction) dontDieManager->RemoveGodPatron(*this);
    return std::exchange(currentDieAction, {});
}

void QuestFailTasksHelper::ResetHelper() {
    TakeDieAction();  // the quest has ended otherwise, and he lives
    currentFailTasks.clear();
    currentState = HelperState::NormalTasks;
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
