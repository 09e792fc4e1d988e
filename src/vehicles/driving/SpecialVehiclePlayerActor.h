#pragma once

#include "vehicles/driving/DrivingPlayerActor.h"
#include "vehicles/getout/SimpleVehicleGetOutHelper.h"
#include "vehicles/special/ISpecialVehicleManager.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a tank, a helicopter or a plane: he is in it at once, and out of it too.
class SpecialVehiclePlayerActor : public DrivingPlayerActor {
protected:
    /// False, and he stays on foot, when nobody has such a vehicle.
    bool TakeSeat(int vehicleId);

    IVehicleManager& NextOwner() const override { return *specialVehicleManager; }
    Vec3 ExitPlace() const override { return getOutHelper.GetExitPositionFromVehicle(); }

    std::optional<float> IsHaveSpecificPlayerPower() const override;

    /// Of the skills that raise speeds and accelerations.
    float SpeedLimit() const;  ///< km/h

    Vec2 stick;  ///< what he wants: to the right, and ahead

private:
    void OnSide(float value) { stick.x = value; }
    void OnAhead(float value) { stick.y = value; }

    Template FIELD(presenter);
    LayerMask FIELD(exitObstacleLayers);

    Inject<ISpecialVehicleManager> specialVehicleManager;
    SimpleVehicleGetOutHelper getOutHelper{LayerMask()};
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
