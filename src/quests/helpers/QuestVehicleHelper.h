#pragma once

#include <string>
#include <vector>

#include "core/container/Inject.h"
#include "engine/math/Quat.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/Helper.h"
#include "quests/questmanager/IQuestVehicles.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/CarBehaviourType.h"
#include "vehicles/delivery/IVehicleDeliveryManager.h"
#include "vehicles/special/ISpecialVehicleManager.h"

namespace engine {
class Object;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

ENUM(VehicleGroup, None = 0,
     Player = 1,  // to get into, to bring somewhere
     Enemy = 2)   // to chase, to destroy

struct QuestVehicleStatus {
    int Id = -1;
    bool IsAttachToAerostat = false;  ///< a balloon has hooked itself to it
    bool IsBindOnAerostat = false;    ///< the player pulls it along with a balloon
    VehicleGroup Group = VehicleGroup::None;
    bool FailQuestIfDestroyed = false;
    bool DestroyAfterQuest = false;  ///< else it stays with whoever has it
    Vec3 CurrentPosition;            ///< the last one that is known
    Quat CurrentRotation;
    std::vector<Vec3> QuestWayPoints;
    bool InteractionBlocked = false;  ///< the player can't get in
};

/// Vehicles that belong to the quest. They don't vanish while the player is far away.
class QuestVehicleHelper final : public Helper {
public:
    /// With these people in it, the driver first. Its id.
    int SpawnQuestCarAtPosition(const std::string& vehicleName, const std::vector<std::string>& npcNames,
                                CarBehaviourType behaviourType, Vec3 pos, Quat rot, VehicleGroup group,
                                const std::vector<Vec3>& wayPoints, bool blockInteract);
    /// A tank, plane or helicopter. Its id; -1 while there is no room for it.
    int SpawnSpecialVehicleAtPosition(const std::string& vehicleName, const Object& spawnPoint, VehicleGroup group,
                                      bool blockInteract);
    bool IsSpecialVehicleName(const std::string& vehicleName) const;
    /// One that is there already belongs to the quest, too.
    void RememberVehicle(int id, VehicleGroup group);

    QuestVehicleStatus* GetQuestVehicleStatusById(int id);  ///< or null
    const QuestVehicleStatus* GetQuestVehicleStatusById(int id) const;
    bool IsIDQuestVehicle(int id) const;
    std::vector<int> GetIdsByGroup(VehicleGroup vehicleGroup) const;  ///< in the order in which they came
    std::vector<Vec3> GetQuestVehicleWayPoints(int id) const;

    bool IsVehicleThere(int id) const;  ///< somebody has it, and it is no wreck
    bool IsAnyThere(const std::vector<int>& ids) const;
    /// One of those that are for him.
    bool IsHisVehicleNear(Vec3 place, float distance) const;
    bool IsSmartVehicle(int id) const;  ///< its driver has a will of his own
    void SetBehaviorForSmartVehicle(int id, CarBehaviourType behaviourType);
    void SetVehicleRemovableInactiveSector(int id, bool removable);
    bool IsPlayerInCar(int id) const;
    // One of those that are for him; any while the quest has none for him.
    bool DrivesHisVehicle() const;
    bool HasLeftHisVehicle() const;       ///< it is the last one in which he sat
    void DestroyVehicle(int id);          ///< it is gone; the player gets out before
    bool RemoveVehicleFromQuest(int id);  ///< false: it wasn't one of them
    void RemoveAllVehiclesFromQuest();

    // For all vehicles, until they are allowed again.
    void ToggleVehicleDeliveryBlock(bool state);
    bool IsVehicleDeliveryBlocked() const;
    void ToggleVehicleInteractionBlock(bool state);  ///< he gets neither in nor out
    bool IsVehicleInteractionBlocked() const;
    bool IsCanInteractWithVehicle(int id) const;

    void ResetHelper() override;
    void UpdateProcess() override;
    void VehicleChangeHPAction(int vehicleID, int, float currentHP, float maxHP) override;
    void VehicleWasDestroy(int vehicleID) override;
    void VehicleWasAttachAerostat(int vehicleID) override {
        Mark(vehicleID, &QuestVehicleStatus::IsAttachToAerostat, true);
    }
    void VehicleWasDetachAerostat(int vehicleID) override {
        Mark(vehicleID, &QuestVehicleStatus::IsAttachToAerostat, false);
    }
    void AerostatBind(int id) override { Mark(id, &QuestVehicleStatus::IsBindOnAerostat, true); }
    void AerostatBrakeBind(int id) override { Mark(id, &QuestVehicleStatus::IsBindOnAerostat, false); }

private:
    /// A task that begins anew finds it there already.
    QuestVehicleStatus& Remember(int id, VehicleGroup group);
    IVehicleManager* FindOwner(int id) const;
    bool IsHisVehicle(bool orTheLastOne) const;
    void Mark(int id, bool QuestVehicleStatus::*what, bool value);

    Inject<ISmartCarManager> smartCarManager;
    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IPlayerManager> playerManager;
    Inject<IVehicleDeliveryManager> vehicleDeliveryManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IQuestVehicles> questVehicles;
    InjectAll<IVehicleManager> vehicleManagers;

    std::vector<std::unique_ptr<QuestVehicleStatus>> vehicles;  // in the order in which they came
    bool vehicleDeliveryBlocked = false, vehicleInteractionBlocked = false;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
