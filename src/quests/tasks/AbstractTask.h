#pragma once

#include <optional>

#include "core/Manager.h"
#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/tasks/IQuestTask.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// A step of a quest: a component of the quest's template. It is set up each time that it is its turn, which may be
/// more than once, and hears of what happens until it reports. After that it touches nothing: the next task has begun,
/// or the quest is over.
class AbstractTask : public Component, public IQuestTask {
public:
    void MakeGlobalReference(const Helpers::QuestReferencesContainer& refs) final { QuestReferences = &refs; }
    void StartTask(Action<void(TaskStatus)> reactionOnChangeTaskStatus) final;
    void UpdateProcess() override {}
    void QuestFinished(bool /*isComplete*/) override {}
    /// It only brings him nearer to the next one, as ways and talks do.
    virtual bool LeadsOn() const { return false; }
    virtual bool TurnsView() const { return false; }  ///< he has just looked elsewhere: he doesn't notice who comes
    /// Each frame while only such tasks lie before this one: who is to be there when he comes can come now.
    virtual void PrepareTask(bool /*isViewTurned*/) {}
    /// Loses the quest, whatever its task was.
    void PlayerWasDie() override;
    /// With as little left of his vehicle, in percent, he would lose the quest here; so he does on the way already.
    /// 0: it may be a wreck, none: this task has no say in it.
    virtual std::optional<int> LeastVehicleHealth() const { return {}; }

protected:
    virtual void SetUpTask() {}
    void FinishTask() { Report(TaskStatus::Finished); }
    virtual void FailTask() { Report(TaskStatus::Failed); }
    /// Loses the quest, since nobody could do this any more: whom or what it wants is gone.
    void GiveUp(const std::string& reason);

    const Helpers::QuestReferencesContainer* QuestReferences = nullptr;  ///< is there from its first start on

private:
    void Report(TaskStatus status);

    Action<void(TaskStatus)> taskStatusChange;  // empty once it has reported
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
