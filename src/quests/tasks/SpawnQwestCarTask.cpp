#include "combat/universaldialing/AreaCleaner.h"
#include "engine/base/Log.h"
#include "market/garages/GarageInfo.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/slots/ISlotsManager.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Brings a vehicle. One that this task has brought before is gone then.
class SpawnQwestCarTask final : public AbstractTask {
    COMPONENT()
    VehicleGroup FIELD(vehicleGroup, VehicleGroup::Player);
    bool FIELD(failQuestIfDestroy, true);
    bool FIELD(destroyAfterQuest);
    bool FIELD(spawnEquippedQuestVehicle);  // the one that he has chosen for the quest; else it is that of the name
    std::string FIELD(vehicleName, "", "Vehicle");
    bool FIELD(putPlayerInCar);
    CarBehaviourType FIELD(carBehaviourType, CarBehaviourType::CowardCar);
    bool FIELD(notInteractable);                          // he can't get in
    std::vector<std::string> FIELD(npcNames, {}, "NPC");  // who sits in it, the driver first
    Spot FIELD(spawnPosition);
    float FIELD(clearAreaRadius, 2, "m", {0, 100});

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<ISlotsManager> slotsManager;
    int vehicleID = -1;

    void SetUpTask() override {
        RemoveTheLastOne();
        const std::string name = ChooseVehicle();
        if (name.empty()) {
            LogWarning("he has no vehicle for this quest");
            return QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::Other);
        }
        Spawn(name);
        if (vehicleID != -1) UpdateProcess();  // at once: he would see himself stand here for a moment
    }
    void RemoveTheLastOne() {
        QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        if (vehicles.RemoveVehicleFromQuest(vehicleID)) vehicles.DestroyVehicle(vehicleID);
        vehicleID = -1;
    }
    std::string ChooseVehicle() const {
        if (!spawnEquippedQuestVehicle) return vehicleName;
        const std::vector<std::string> chosen = slotsManager->GetEquippedVehiclesInSlot(GarageName::QuestVehicle);
        return chosen.empty() ? "" : chosen.front();
    }
    void Spawn(const std::string& name) {
        QuestVehicleHelper& vehicles = *QuestReferences->VehicleHelper;
        const auto& [position, rotation] = spawnPosition;
        QuestReferences->SpawnCleaner->Clear(position, clearAreaRadius, true);
        if (vehicles.IsSpecialVehicleName(name)) {
            Pose().SetPose(position, rotation);
            vehicleID = vehicles.SpawnSpecialVehicleAtPosition(name, Owner(), vehicleGroup, notInteractable);
        } else {
            vehicleID = vehicles.SpawnQuestCarAtPosition(name, npcNames, carBehaviourType, position, rotation,
                                                         vehicleGroup, {}, notInteractable);
        }
        if (QuestVehicleStatus* const status = vehicles.GetQuestVehicleStatusById(vehicleID)) {
            status->FailQuestIfDestroyed = failQuestIfDestroy;
            status->DestroyAfterQuest = destroyAfterQuest;
        }
    }

    /// What later tasks want is about this one, not about one that he has before.
    std::optional<int> LeastVehicleHealth() const override {
        return vehicleGroup == VehicleGroup::Player ? std::optional(0) : std::nullopt;
    }
    void UpdateProcess() override {
        if (vehicleID == -1) {  // something has stood in its way
            Spawn(ChooseVehicle());
            if (vehicleID == -1) return;
        }
        if (putPlayerInCar) {
            IPlayerActorWithVehicle* const other = currentActorProcessor->GetCurrentActorWithVehicle();
            if (other && currentActorProcessor->IsPlayerCarDrive()) other->GetOutFromVehicle(true);
            if (defaultPlayerActor->IsStopped()) return;
            defaultPlayerActor->ForceSitInCar(vehicleID);
        }
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
