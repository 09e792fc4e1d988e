#pragma once

#include "movement/ability/IKickableManager.h"
#include "movement/ability/IRopeDraggableManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "vehicles/vehicle/IVehicleManager.h"

namespace Vontra::Zan::Mission::SmartHelicopters {

/// The helicopters of the police.
class ISmartHelicopterManager : public virtual IVehicleManager,
                                public virtual IPolicemanHolder,
                                public virtual IKickableManager,
                                public virtual IRopeDraggableManager {};

}  // namespace Vontra::Zan::Mission::SmartHelicopters

namespace Vontra {
using namespace Zan::Mission::SmartHelicopters;
}
