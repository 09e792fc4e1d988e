#pragma once

#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a plane.
class AircraftModelHelper final : public VehicleModelHelper {
    COMPONENT()
public:
    VehiclePart SimpleBody, ComplexBody;
    Ref<AircraftVehicleParent> Vehicle;

private:
    void OnCreated() override;

    std::string FIELD(model);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
