#pragma once

#include "vehicles/vehicle/VehicleStatus.h"

namespace Vontra::Zan::Mission::Vehicle {

struct HelicopterStatus : VehicleStatus {
    std::vector<Quat> BigBladeAngle, SmallBladeAngle;  ///< of each blade, seen from what carries it
    float EngineForce = 0;

    void SaveData(IVehiclePresenter& vehiclePresenter) override;
    void RestoreData(IVehiclePresenter& vehiclePresenter) const override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
