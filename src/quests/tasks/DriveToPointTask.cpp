#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/Quest.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Destination.h"
#include "quests/tasks/HealthPercent.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// He has to drive his vehicle to where this stands. Without it the task fails, so that he gets in again.
class DriveToPointTask final : public AbstractTask {
    COMPONENT()
    static constexpr int AnyHealth = -1;

    Template FIELD(reachPointPrefab);  // none: the usual one
    Vec3 FIELD(prefabInstanceOffset);  // of the marker
    float FIELD(radiusPointDetect, 1, "m", {0.1, 1e3});
    int FIELD(percentHPCarFail, AnyHealth, "%", {-1, 100});  // as little left of the vehicle is a failure
    bool FIELD(failQuestOnExit);

    Inject<IPlayerManager> playerManager;
    Destination destination;

    void SetUpTask() override {
        if (!QuestReferences->VehicleHelper->DrivesHisVehicle()) return FailTask();
        destination.Show(reachPointPrefab ? reachPointPrefab : QuestReferences->ReachPointPrefab, Pose().Position(),
                         Pose().Rotation(), Pose().Rotation() * prefabInstanceOffset);
    }
    /// A crash may have thrown him off: that is no way out, and he can get on again.
    void UpdateProcess() override {
        const QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        const std::vector<int> his = vehicles.GetIdsByGroup(VehicleGroup::Player);
        if (!his.empty() && !vehicles.IsAnyThere(his)) return GiveUp("none of its vehicles is left");
        destination.Update(vehicles);
        if (!vehicles.DrivesHisVehicle() || !destination.IsPlayerWithin(radiusPointDetect)) return;
        destination.Hide();
        FinishTask();
    }
    void VehicleChangeHPAction(int vehicleID, int, float currentHP, float maxHP) override {
        if (percentHPCarFail == AnyHealth || !playerManager->IsCarIDPlayer(vehicleID, false)) return;
        if (HealthPercent(currentHP, maxHP) > percentHPCarFail) return;
        destination.Hide();
        FailTask();
    }
    void PlayerGetOutVehicleQuestAction(Vec3) override {
        if (!QuestReferences->VehicleHelper->HasLeftHisVehicle()) return;
        IQuestManager& quests = *QuestReferences->QuestManagerInstance;
        destination.Hide();
        if (failQuestOnExit || quests.GetCurrentQuest()->IsVehicleQuest())
            return quests.FailCurrentQuest(QuestLoss::LeftVehicle);
        FailTask();
    }
    void QuestFinished(bool) override { destination.Hide(); }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
