#pragma once

#include "vehicles/getout/CarExitObstacleChecker.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Says where someone stands who leaves a vehicle without climbing out of it.
class SimpleVehicleGetOutHelper {
public:
    explicit SimpleVehicleGetOutHelper(LayerMask exitObstacleLayers) {
        carExitObstacleChecker.SetLayerMask(exitObstacleLayers);
    }

    void Init(IVehiclePresenter& presenter, Vec3 size);
    Vec3 GetExitPositionFromVehicle() const;

private:
    CarExitObstacleChecker carExitObstacleChecker;
    IVehiclePresenter* vehiclePresenter = nullptr;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
