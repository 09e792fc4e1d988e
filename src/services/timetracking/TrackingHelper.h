#pragma once

#include "services/timetracking/IGameplayTrackingManager.h"

namespace Vontra::Zan::Mission::Vehicle {
enum class VehiclePrototype;
}

namespace Vontra::Zan::Global::TimeTracking {

/// The player has taken a vehicle of that kind.
inline void TrackGotVehicle(IGameplayTrackingManager& manager, Mission::Vehicle::VehiclePrototype vehiclePrototype) {
    constexpr TrackingId ids[] = {TrackingId::GotCar,  TrackingId::GotMoto, TrackingId::GotTank,
                                  TrackingId::GotHeli, TrackingId::GotAir,  TrackingId::GotBicycle};
    manager.TrackEvent(ids[static_cast<int>(vehiclePrototype)], 1);
}

}  // namespace Vontra::Zan::Global::TimeTracking
