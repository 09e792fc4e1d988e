#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Destination.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He has to get to where this stands.
class MoveToTask final : public AbstractTask {
    COMPONENT()
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});

    Destination destination;

    void SetUpTask() override {
        destination.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, Pose().Position(),
                         Pose().Rotation());
    }
    void UpdateProcess() override {
        destination.Update();
        if (!destination.IsPlayerWithin(radiusPointDetect)) return;
        destination.Hide();
        FinishTask();
    }
    void QuestFinished(bool) override { destination.Hide(); }
    bool LeadsOn() const override { return true; }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
