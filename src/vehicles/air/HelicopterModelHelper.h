#pragma once

#include "vehicles/physics/HelicopterVehicleParent.h"
#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class HelicopterModelHelper final : public VehicleModelHelper {
    COMPONENT()
public:
    VehiclePart SimpleBody, ComplexBody;
    Ref<HelicopterVehicleParent> Vehicle;

private:
    void OnCreated() override;

    std::string FIELD(model);
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
