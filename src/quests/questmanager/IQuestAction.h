#pragma once

#include <string>

#include "combat/fraction/FractionType.h"
#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Common::FactManager {
struct HitBossContainer;
}

namespace Vontra::Zan::Mission::QuestManager {

/// What quests want to know as it happens. Who listens overrides what he cares for.
class IQuestAction {
public:
    virtual ~IQuestAction() = default;
    virtual void PlayerWasDie() {}
    virtual void BossHittedAction(const Zan::Common::FactManager::HitBossContainer&) {}
    virtual void BossKilledAction(int /*bossID*/) {}
    /// Someone fights now, or flees.
    virtual void ActivateSmartNPCAction(int /*npcID*/) {}
    virtual void NPCRemoveFromInactiveSector(int /*npcID*/) {}
    virtual void NpcKilledAction(int /*npcID*/, int /*killerID*/, Vec3 /*position*/, Fraction::FractionType) {}
    /// Not when he dies of it: that is the one above.
    virtual void NPCChangeHPAction(int /*npcID*/, int /*attackerID*/, Vec3 /*position*/, Fraction::FractionType,
                                   float /*currentHP*/, float /*maxHP*/) {}
    /// The player has won or lost one.
    virtual void FinishMiniGame(bool /*result*/, int /*score*/) {}
    virtual void PickUpTaskItemAction(const std::string& /*pickupName*/, int /*amount*/) {}
    virtual void RemoveItemById(int /*id*/) {}  ///< that pickup lies there no more

    virtual void PlayerGetInVehicleQuestAction(int /*idCar*/, const std::string& /*carName*/) {}
    virtual void PlayerGetOutVehicleQuestAction(Vec3 /*pos*/) {}
    virtual void VehicleChangeHPAction(int /*ownerID*/, int /*otherID*/, float /*currentHP*/, float /*maxHP*/) {}
    virtual void VehicleWasDestroy(int /*vehicleID*/) {}
    /// It was left where nobody is.
    virtual void VehicleRemoveFromInactiveSector(int /*vehicleID*/) {}
    virtual void VehicleWasAttachAerostat(int /*vehicleID*/) {}
    virtual void VehicleWasDetachAerostat(int /*vehicleID*/) {}
    virtual void NPCWasAttachAerostat(int /*npcID*/) {}
    virtual void NPCWasDetachAerostat(int /*npcID*/) {}
    /// The player has tied himself to what hangs on a balloon, or let it go.
    virtual void AerostatBind(int /*id*/) {}
    virtual void AerostatBrakeBind(int /*id*/) {}
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
