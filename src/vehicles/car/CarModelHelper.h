#pragma once

#include "vehicles/vehicle/VehicleModelHelper.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;

/// On the models of everything with wheels or tracks.
class CarModelHelper : public VehicleModelHelper {
    COMPONENT()
public:
    Ref<Object> WayPointDetector;  ///< from where drivers measure how far the next point of their way is
    VehiclePart BackLights;
    Ref<CarVehicleParent> Vehicle;

private:
    void Assemble(VehicleAssembly& assembly) override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
