#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "quests/tasks/AbstractTask.h"

namespace Vontra::Zan::Mission::QuestManager {

/// The way through the tasks of one run, a step at a time: on when one is finished, back when it has failed. Tasks that
/// are for a lost quest are stepped over until it is lost. Those that are done at once follow each other within one
/// call.
class TaskWalk : public std::enable_shared_from_this<TaskWalk> {
public:
    /// `isCompleted`: it is past the last task; else it was to go back behind the first one, or a task broke down.
    using End = Action<void(bool isCompleted)>;

    TaskWalk(std::vector<Ref<AbstractTask>> tasks, const QuestReferencesContainer& references, End end);

    void Begin() { Report(TaskStatus::Finished); }
    void JumpTo(const AbstractTask& task);
    /// Null before the first one.
    AbstractTask* Current() const { return current < 0 ? nullptr : tasks[current].Get(); }
    int LeastVehicleHealth() const;  ///< what the first task from here on that has a say in it wants
    void Update();
    /// Nothing before the first one. If it throws, since what it needs is missing in the data, for example, the quest
    /// is lost, and he can begin another one.
    void LetCurrent(Action<void(AbstractTask&)> work);
    /// The run is over: nothing that a task still does moves it.
    void Stop() { isOver = true; }

private:
    void Report(TaskStatus status);
    void GoOn();
    // Whether there is another one to set up.
    bool Next();
    bool Jump();
    bool Back();
    bool StepOver(int direction);
    void SetUp();
    void PrepareNext();

    const std::vector<Ref<AbstractTask>> tasks;
    const QuestReferencesContainer& references;
    const End end;

    int current = -1;
    bool isOver = false;
    bool isGoing = false;              // a call up the stack goes on with what is wished here
    std::optional<TaskStatus> report;  // of the current task
    std::optional<int> jump;
    std::vector<int> failures;  // of each task within one call
};

}  // namespace Vontra::Zan::Mission::QuestManager
