#pragma once

#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "vehicles/vehicle/IVehicleManager.h"

namespace Vontra::Zan::Mission::Vehicle {
struct CarInfo;
class IVehiclePresenter;
}  // namespace Vontra::Zan::Mission::Vehicle
namespace Vontra::Zan::Mission::RoadSystem {
struct RoadPoint;
}
namespace Vontra {
using Zan::Mission::RoadSystem::RoadPoint;
}

namespace Vontra::Zan::Mission::TrafficManager {

/// A car as it is to be seen.
struct ShownCar {
    const Vehicle::CarInfo* info;
    Vehicle::IVehiclePresenter* presenter;
};

/// The cars on the roads, moving and parked.
class ITrafficManager : public virtual IVehicleManager,
                        public virtual IPolicemanHolder,
                        public virtual IStatusEffectReceiverManager {
public:
    /// Somewhere far from the player. Null when there is no such place.
    virtual const RoadPoint* GetRandomRoadPointInactiveSector() = 0;
    /// Some hundred metres on along the lane that leads that way. Empty where there is none.
    virtual std::vector<Vec3> GetWayAlongLane(Vec3 place, Vec3 forward) = 0;
    /// Adds those where cars may stand, near the player.
    virtual void GetActiveParkingRoadPoints(std::vector<const RoadPoint*>& listForFill) const = 0;
    /// Those that move along their lanes, or stand there.
    virtual std::vector<ShownCar> GetShownCars() const = 0;
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
