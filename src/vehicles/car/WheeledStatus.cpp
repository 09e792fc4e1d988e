#include "vehicles/car/WheeledStatus.h"

#include "vehicles/car/CarInfo.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/vehicle/VehiclePart.h"

namespace Vontra::Zan::Mission::Vehicle {

void WheeledStatus::SaveData(IVehiclePresenter& vehiclePresenter) {
    VehicleStatus::SaveData(vehiclePresenter);
    const auto* const car = dynamic_cast<ICarPresenter*>(&vehiclePresenter);
    if (!car) return;
    wheels = car->GetCarVehicle().GetWheelPoses();
    brakes = car->GetBackLights().IsActivePart();
}

void WheeledStatus::RestoreData(IVehiclePresenter& vehiclePresenter) const {
    if (const auto* const car = dynamic_cast<ICarPresenter*>(&vehiclePresenter)) {
        const std::vector<WheelPose> resting{{.travel = dynamic_cast<const CarInfo&>(*Info).Compression}};
        car->GetCarVehicle().SetWheelPoses(wheels.empty() ? resting : wheels);
        car->GetBackLights().SetActivePart(brakes);
    }
    VehicleStatus::RestoreData(vehiclePresenter);
}

}  // namespace Vontra::Zan::Mission::Vehicle
