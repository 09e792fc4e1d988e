#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Destination.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He has to get to where this stands.
class MoveToTask final : public AbstractTask {
    COMPONENT()
    Template FIELD(reachPointPrefab);  // none: the usual one
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});
    bool FIELD(isWayToVehicle);  // whoever gets into one that the quest has brought has come by another

    Destination destination;

    void SetUpTask() override {
        destination.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, Pose().Position(),
                         Pose().Rotation());
    }
    void UpdateProcess() override {
        destination.Update();
        if (destination.IsPlayerWithin(radiusPointDetect)) Arrive();
    }
    void PlayerGetInVehicleQuestAction(int id, const std::string&) override {
        if (isWayToVehicle && QuestReferences->VehicleHelper->IsIDQuestVehicle(id)) Arrive();
    }
    void Arrive() {
        destination.Hide();
        FinishTask();
    }
    void QuestFinished(bool) override { destination.Hide(); }
    bool LeadsOn() const override { return true; }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
