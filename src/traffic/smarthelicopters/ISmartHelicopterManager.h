#pragma once

#include <string>
#include <vector>

#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "vehicles/vehicle/IVehicleManager.h"

namespace Vontra::Zan::Mission::SmartHelicopters {

/// The helicopters of the police.
class ISmartHelicopterManager : public virtual IVehicleManager,
                                public virtual IPolicemanHolder,
                                public virtual IKickableManager,
                                public virtual IRopeDraggableManager {
public:
    /// One in the air above that place. Its id; -1 without a crew.
    virtual int SpawnSmartHelicopter(const std::string& helicopterName, const std::vector<std::string>& npcNames,
                                     Vec3 position, Quat rotation) = 0;
};

}  // namespace Vontra::Zan::Mission::SmartHelicopters

namespace Vontra {
using namespace Zan::Mission::SmartHelicopters;
}
