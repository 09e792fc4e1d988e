#pragma once

#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class AircraftVehicleParent;

/// Of a plane.
class IAircraftPresenter : public virtual IPhysicsVehiclePresenter {
public:
    virtual AircraftVehicleParent& GetAircraftVehicle() const = 0;
};
class IComplexAircraftPresenter : public virtual IAircraftPresenter {};
class IDummyPhysicsAircraftPresenter : public virtual IAircraftPresenter {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
