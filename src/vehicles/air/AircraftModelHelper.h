#pragma once

#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Of a plane.
class AircraftModelHelper final : public VehicleModelHelper {
    COMPONENT()
public:
    Ref<AircraftVehicleParent> Vehicle;

private:
    void Assemble(VehicleAssembly& assembly) override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
