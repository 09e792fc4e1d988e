#include "combat/universaldialing/AreaCleaner.h"
#include "core/chance/Ranged.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/Marker.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/IGameMessages.h"
#include "world/city/Spot.h"
#include "world/targetmark/ITargetMarkManager.h"

// A car that he runs from, follows or stops.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

namespace {

/// Brings the car, shows where it is, and lets it go when the chase is over.
class ChaseTask : public AbstractTask {
    std::string FIELD(vehicleName, "", "Vehicle");
    std::vector<std::string> FIELD(npcNames, {"NPC/DefaultNPC"}, "NPC");  // in it, the driver first
    Spot FIELD(spawnPosition);
    float FIELD(clearAreaRadius, 2, "m", {0, 100});

protected:
    void SpawnCar(CarBehaviourType behaviour, const std::vector<Spot>& wayPoints = {}) {
        LetGo();
        std::vector<Vec3> way;
        for (const Spot& each : wayPoints) way.push_back(each.position);
        const auto& [position, rotation] = spawnPosition;
        QuestReferences->SpawnCleaner->Clear(position, clearAreaRadius, true);
        car = QuestReferences->VehicleHelper->SpawnQuestCarAtPosition(vehicleName, npcNames, behaviour, position,
                                                                      rotation, VehicleGroup::Enemy, way, true);
    }
    /// Null once it is gone.
    const QuestVehicleStatus* MarkCar(const std::string& mark) {
        const QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        const QuestVehicleStatus* const status = vehicles.GetQuestVehicleStatusById(car);
        if (!status || !vehicles.IsVehicleThere(car)) return nullptr;
        targetMarkManager->SetTarget(mark, car, status->CurrentPosition, Vec3::Up());
        return status;
    }
    /// The same for one that he is after.
    const QuestVehicleStatus* FollowCar() {
        const QuestVehicleStatus* const status = MarkCar("QuestRedTarget");
        if (status) arrow.Show(QuestReferences->RedArrowPrefab, status->CurrentPosition);
        return status;
    }
    bool IsCar(int id) const { return car != -1 && id == car; }
    float DistanceTo(const QuestVehicleStatus& status) const {
        return Distance(playerManager->GetPlayerPosition(), status.CurrentPosition);
    }
    void Win() {
        LetGo();
        FinishTask();
    }
    void Lose(QuestLoss why) {
        LetGo();
        QuestReferences->QuestManagerInstance->FailCurrentQuest(why);
    }

    void PlayerGetInVehicleQuestAction(int id, const std::string&) override {
        if (IsCar(id)) Lose(QuestLoss::SomethingGone);
    }
    void QuestFinished(bool) override { LetGo(); }

private:
    void LetGo() {
        targetMarkManager->RemoveTargetMark(car);
        QuestReferences->VehicleHelper->RemoveVehicleFromQuest(std::exchange(car, -1));
        arrow.Hide();
    }

    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Marker arrow;
    int car = -1;
};

bool HasArrived(const QuestVehicleStatus& car, const std::vector<Spot>& wayPoints, float distance) {
    return !wayPoints.empty() && Distance(car.CurrentPosition, wayPoints.back().position) <= distance;
}

}  // namespace

/// It hunts him, and he has to get away from it.
class AvoidingChaseCarTask final : public ChaseTask {
    COMPONENT()
    CarBehaviourType FIELD(carBehaviourType, CarBehaviourType::QuestChaseCar);
    float FIELD(avoidDistance, 1, "m", {0.1, 1e4});

    Inject<IGameMessages> gameMessages;
    Inject<ILocalizationManager> localizationManager;

    void SetUpTask() override {
        SpawnCar(carBehaviourType);
        gameMessages->CreateInGameMessage(localizationManager->Translate("Lose them!"), MessageType::SitInCar, {});
    }
    void UpdateProcess() override {
        const QuestVehicleStatus* const car = MarkCar("Pursuer");
        if (!car) return Lose(QuestLoss::SomethingGone);
        if (DistanceTo(*car) >= avoidDistance) Win();
    }
    void VehicleWasDestroy(int id) override {
        if (IsCar(id)) Lose(QuestLoss::ShotInstead);
    }
};

/// It goes somewhere, and he has to stay behind it until it is there.
class ChaseCarTask final : public ChaseTask {
    COMPONENT()
    CarBehaviourType FIELD(carBehaviourType, CarBehaviourType::QuestChaseCar);
    RangedFloat FIELD(targetDistance, {1, 50}, "m", {0, 1e4});
    std::vector<Spot> FIELD(wayPoints);
    float FIELD(reachLastPointDistance, 3, "m", {0.1, 1e3});

    void SetUpTask() override { SpawnCar(carBehaviourType, wayPoints); }
    void UpdateProcess() override {
        const QuestVehicleStatus* const car = FollowCar();
        if (!car) return Lose(QuestLoss::SomethingGone);
        if (HasArrived(*car, wayPoints, reachLastPointDistance)) return Win();
        if (!targetDistance.InRange(DistanceTo(*car))) Lose(QuestLoss::GotAway);
    }
    void VehicleWasDestroy(int id) override {
        if (IsCar(id)) Lose(QuestLoss::SomethingGone);
    }
    void PlayerGetOutVehicleQuestAction(Vec3) override { Lose(QuestLoss::LeftVehicle); }
};

/// It goes somewhere, and must not get there.
class DestroyMoveCarTask final : public ChaseTask {
    COMPONENT()
    CarBehaviourType FIELD(carBehaviourType, CarBehaviourType::QuestWayPointsCar);
    std::vector<Spot> FIELD(wayPoints);
    float FIELD(reachLastPointDistance, 3, "m", {0.1, 1e3});

    void SetUpTask() override { SpawnCar(carBehaviourType, wayPoints); }
    void UpdateProcess() override {
        const QuestVehicleStatus* const car = FollowCar();
        if (!car) return Win();
        if (HasArrived(*car, wayPoints, reachLastPointDistance)) Lose(QuestLoss::GotAway);
    }
    void VehicleWasDestroy(int id) override {
        if (IsCar(id)) Win();
    }
    void PlayerGetOutVehicleQuestAction(Vec3) override { Lose(QuestLoss::LeftVehicle); }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
