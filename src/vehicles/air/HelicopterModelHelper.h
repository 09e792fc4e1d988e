#pragma once

#include "vehicles/physics/HelicopterVehicleParent.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class HelicopterModelHelper final : public VehicleModelHelper {
    COMPONENT()
public:
    Ref<HelicopterVehicleParent> Vehicle;

private:
    void Assemble(VehicleAssembly& assembly) override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
