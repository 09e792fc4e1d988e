#pragma once

#include <string>
#include <vector>

#include "engine/math/Quat.h"
#include "quests/helpers/Helper.h"
#include "traffic/smartcars/CarBehaviourType.h"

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
class QuestVehicleHelper : public Helper {
public:
    /// With these people in it, the driver first. Its id.
    virtual int SpawnQuestCarAtPosition(const std::string& vehicleName, const std::vector<std::string>& npcNames,
                                        CarBehaviourType behaviourType, Vec3 pos, Quat rot, VehicleGroup group,
                                        const std::vector<Vec3>& wayPoints, bool blockInteract);
    /// A tank, plane or helicopter. Its id; -1 while there is no room for it.
    virtual int SpawnSpecialVehicleAtPosition(const std::string& vehicleName, const Object& spawnPoint,
                                              VehicleGroup group, bool blockInteract);
    virtual bool IsSpecialVehicleName(const std::string& vehicleName) const;
    /// One that is there already belongs to the quest, too.
    virtual void RememberVehicle(int id, VehicleGroup group);

    virtual QuestVehicleStatus* GetQuestVehicleStatusById(int id);  ///< or null
    virtual bool IsIDQuestVehicle(int id) const;
    virtual std::vector<int> GetIdsByGroup(VehicleGroup vehicleGroup) const;  ///< in the order in which they came
    virtual std::vector<Vec3> GetQuestVehicleWayPoints(int id) const;

    virtual bool IsSmartVehicle(int id) const;  ///< its driver has a will of his own
    virtual void SetBehaviorForSmartVehicle(int id, CarBehaviourType behaviourType);
    virtual void SetVehicleRemovableInactiveSector(int id, bool removable);
    virtual bool IsPlayerInCar(int id) const;
    virtual void DestroyVehicle(int id);          ///< it is gone; the player gets out before
    virtual bool RemoveVehicleFromQuest(int id);  ///< false: it wasn't one of them
    virtual void RemoveAllVehiclesFromQuest();

    // For all vehicles, until they are allowed again.
    virtual void ToggleVehicleDeliveryBlock(bool state);
    virtual bool IsVehicleDeliveryBlocked() const;
    virtual void ToggleVehicleInteractionBlock(bool state);  ///< he gets neither in nor out
    virtual bool IsVehicleInteractionBlocked() const;
    virtual bool IsCanInteractWithVehicle(int id) const;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
