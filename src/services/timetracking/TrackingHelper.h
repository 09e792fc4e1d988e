#pragma once

#include "services/timetracking/IGameplayTrackingManager.h"

namespace Vontra::Zan::Mission::Vehicle {
enum class VehiclePrototype;
}

namespace Vontra::Zan::Global::TimeTracking {

/// The player has taken a vehicle of that kind.
inline void TrackGotVehicle(IGameplayTrackingManager& manager, Mission::Vehicle::VehiclePrototype vehiclePrototype) {
    constexpr TrackingId Ids[] = {TrackingId::GotCar,  TrackingId::GotMoto, TrackingId::GotTank,
                                  TrackingId::GotHeli, TrackingId::GotAir,  TrackingId::GotBicycle};
    manager.TrackEvent(Ids[static_cast<int>(vehiclePrototype)], 1);
}

}  // namespace Vontra::Zan::Global::TimeTracking
