#include "vehicles/car/CarModelHelper.h"

#include "vehicles/assembly/AssembleWheels.h"
#include "vehicles/assembly/VehicleAssembly.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

void CarModelHelper::Assemble(VehicleAssembly& assembly) {
    auto& vehicle = Owner().Add<CarVehicleParent>();
    Vehicle = &vehicle;
    AssembleWheels(vehicle, assembly);
    assembly.AddBody();
    WayPointDetector = &assembly.AddPlace("WayPointDetector", {0, 0.5f, Dimensions.High().z});

    const std::string& lamp = assembly.Recipe().brakeLamp;
    const Vec3 right = assembly.Recipe().brakeLight * 0.01f;
    BackLights.Root = &assembly.AddPlace("BackLights", {});
    if (right.SquaredLength() > 0) {
        assembly.AddLamp(lamp, right, *BackLights.Root);
        if (right.x != 0) assembly.AddLamp(lamp, {-right.x, right.y, right.z}, *BackLights.Root);
    }
    BackLights.SetActivePart(false);
    assembly.Show();
}

}  // namespace Vontra::Zan::Mission::Vehicle
