#pragma once

#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class IDestroyedVehiclePresenter : public virtual IPhysicsVehiclePresenter {
public:
    /// Blows the loose parts outwards.
    virtual void DetachVehicleParts() = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
