#include "vehicles/getout/SimpleVehicleGetOutHelper.h"

#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

void SimpleVehicleGetOutHelper::Init(IVehiclePresenter& presenter, Vec3 size) {
    vehiclePresenter = &presenter;
    carExitObstacleChecker.SetCarParams(presenter, size);
}

Vec3 SimpleVehicleGetOutHelper::GetExitPositionFromVehicle() const {
    constexpr float TeleportDotThreshold = 0.7f;  // how upright it has to stand for its doors
    const auto door = [&](size_t seat) { return vehiclePresenter->GetSeats()[seat].openPosition->Pose().Position(); };
    if (vehiclePresenter->GetRootGameObject().Pose().Up().y >= TeleportDotThreshold) {
        if (!carExitObstacleChecker.DriverExitBlocked()) return door(0);
        if (!carExitObstacleChecker.PassengerExitBlocked()) return door(1);
    }
    return carExitObstacleChecker.GetFreeAroundExitPoint();
}

}  // namespace Vontra::Zan::Mission::Vehicle
