#pragma once

#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a plane.
struct AircraftStatus : VehicleStatus {
    float EngineForce = 0;  ///< m/s ahead

    void SaveData(IVehiclePresenter& vehiclePresenter) override;
    void RestoreData(IVehiclePresenter& vehiclePresenter) const override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
