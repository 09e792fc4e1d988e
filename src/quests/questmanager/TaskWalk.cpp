#include "quests/questmanager/TaskWalk.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Log.h"
#include "engine/objects/Guard.h"
#include "quests/helpers/QuestFailTasksHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"

namespace Vontra::Zan::Mission::QuestManager {

TaskWalk::TaskWalk(std::vector<Ref<AbstractTask>> tasks, const QuestReferencesContainer& references, End end)
    : tasks(std::move(tasks)), references(references), end(std::move(end)) {}

void TaskWalk::Report(TaskStatus status) {
    report = status;
    GoOn();
}

void TaskWalk::JumpTo(const AbstractTask& task) {
    const auto found = std::ranges::find(tasks, &task, [](const Ref<AbstractTask>& each) { return each.Get(); });
    if (found == tasks.end() || !references.FailTasksHelper->IsCanRunTask(task)) return;
    jump = static_cast<int>(found - tasks.begin());
    GoOn();
}

void TaskWalk::GoOn() {
    if (isGoing) return;
    const auto self = shared_from_this();  // the quest may end, and the next one begin
    isGoing = true;
    failures.assign(tasks.size(), 0);
    while (!isOver && Next()) SetUp();
    isGoing = false;
}

bool TaskWalk::Next() {
    if (jump) return Jump();
    if (!report) return false;
    const TaskStatus status = *std::exchange(report, {});
    AbstractTask* const done = Current();
    if (done && references.FailTasksHelper->IsFailTask(*done) && !references.FailTasksHelper->IsCanRunNextTask(*done)) {
        if (!isOver) references.QuestManagerInstance->FailCurrentQuest(QuestLoss::Other);
        return false;
    }
    if (status == TaskStatus::Failed) return Back();
    if (StepOver(1)) return true;
    end(true);
    return false;
}

bool TaskWalk::Jump() {
    AbstractTask* const left = Current();
    current = *std::exchange(jump, {});
    report.reset();
    if (left) Guard(*left, "QuestFinished", [&] { left->QuestFinished(false); });  // it won't come to its own end
    return !isOver;
}

/// If what it goes back to is done at once, the same task fails again in this call: then it goes farther back.
bool TaskWalk::Back() {
    for (int steps = ++failures[current]; steps > 0; --steps) {
        if (StepOver(-1)) continue;
        end(false);
        return false;
    }
    return true;
}

bool TaskWalk::StepOver(int direction) {
    int next = current + direction;
    const auto isThere = [&] { return next >= 0 && next < static_cast<int>(tasks.size()); };
    while (isThere() && !references.FailTasksHelper->IsCanRunTask(*tasks[next])) next += direction;
    if (!isThere()) return false;
    current = next;
    return true;
}

void TaskWalk::SetUp() {
    LetCurrent([this](AbstractTask& task) {
        task.MakeGlobalReference(references);
        task.StartTask([walk = weak_from_this()](TaskStatus status) {
            if (const auto still = walk.lock(); still && !still->isOver) still->Report(status);
        });
    });
}

int TaskWalk::LeastVehicleHealth() const {
    for (const Ref<AbstractTask>& each : tasks | std::views::drop(std::max(current, 0))) {
        if (const auto least = each->LeastVehicleHealth()) return *least;
    }
    return 0;
}

void TaskWalk::Update() {
    const auto self = shared_from_this();
    PrepareNext();
    LetCurrent([](AbstractTask& task) { task.UpdateProcess(); });
}

void TaskWalk::PrepareNext() {
    LetCurrent([this](const AbstractTask& task) {
        if (isOver || !task.LeadsOn()) return;
        const auto next = std::find_if(tasks.begin() + current, tasks.end(),
                                       [](const Ref<AbstractTask>& each) { return !each->LeadsOn(); });
        if (next == tasks.end() || !references.FailTasksHelper->IsCanRunTask(**next)) return;
        (*next)->MakeGlobalReference(references);
        (*next)->PrepareTask(task.TurnsView());
    });
}

void TaskWalk::LetCurrent(Action<void(AbstractTask&)> work) {
    AbstractTask* const task = Current();
    if (!task) return;
    try {
        work(*task);
    } catch (const std::exception& failure) {
        LogError(task->Owner().Path() + ": the quest is lost, since a task broke down: " + failure.what());
        if (!isOver) end(false);
    }
}

}  // namespace Vontra::Zan::Mission::QuestManager
