#pragma once

#include "traffic/specialvehicles/ISpecialVehicleManager.h"
#include "vehicles/driving/DrivingPlayerActor.h"
#include "vehicles/getout/SimpleVehicleGetOutHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a tank, a helicopter or a plane: he is in it at once, and out of it too.
class SpecialVehiclePlayerActor : public DrivingPlayerActor {
protected:
    /// False, and he stays on foot, when nobody has such a vehicle.
    bool TakeSeat(int vehicleId);

    IVehicleManager& NextOwner() const override { return *specialVehicleManager; }
    Vec3 ExitPlace() const override { return getOutHelper.GetExitPositionFromVehicle(); }

    /// Of the skills that raise speeds and accelerations.
    float SpeedLimit() const;  ///< km/h

private:
    Template FIELD(presenter);
    LayerMask FIELD(exitObstacleLayers);

    Inject<ISpecialVehicleManager> specialVehicleManager;
    SimpleVehicleGetOutHelper getOutHelper{LayerMask()};
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
