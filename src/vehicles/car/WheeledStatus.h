#pragma once

#include "vehicles/physics/WheelPose.h"
#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of everything on wheels or tracks.
struct WheeledStatus : VehicleStatus {
    void SaveData(IVehiclePresenter& vehiclePresenter) override;
    void RestoreData(IVehiclePresenter& vehiclePresenter) const override;

private:
    std::vector<WheelPose> wheels;  // none: nobody has shown it yet, and it stands on them
    bool brakes = false;            // its lights say so
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
