#pragma once

#include "core/Names.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Vehicle {

class IVehiclePresenter;

/// Whether there is room for someone who gets out of a vehicle.
class CarExitObstacleChecker {
public:
    void SetLayerMask(LayerMask mask) { obstacleLayerMask = mask; }
    void SetCarParams(IVehiclePresenter& presenter, Vec3 carSize);

    bool DriverExitBlocked() const { return IsSeatBlocked(0); }
    /// On vehicles of one seat that of the driver.
    bool PassengerExitBlocked() const { return IsSeatBlocked(1); }
    /// Behind it, before it or on its roof. Its own place when there is room nowhere.
    Vec3 GetFreeAroundExitPoint() const;

private:
    bool IsSeatBlocked(size_t seat) const;
    bool HasObstacle(Vec3 startCast, Vec3 endCast) const;

    LayerMask obstacleLayerMask = LayerMask::Visible();
    IVehiclePresenter* vehicle = nullptr;
    Vec3 carDimensions;          // m
    float capsuleHeight = 0.5f;  // m, between the centres of its ends
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
