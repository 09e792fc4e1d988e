#include "vehicles/air/AircraftModelHelper.h"

#include "engine/objects/Search.h"
#include "vehicles/assembly/AssembleWheels.h"
#include "vehicles/assembly/VehicleAssembly.h"

namespace Vontra::Zan::Mission::Vehicle {

void AircraftModelHelper::Assemble(VehicleAssembly& assembly) {
    Vehicle = FindComponent<AircraftVehicleParent>(Owner());
    if (!Vehicle) Vehicle = &Owner().Add<AircraftVehicleParent>();
    AssembleWheels(*Vehicle, assembly);
    if (Object* const propeller = assembly.AddJoint("Propeller")) Vehicle->Blades = {propeller};
    if (Object* const left = assembly.AddJoint("LeftAileron")) Vehicle->leftAilerons = {left};
    if (Object* const right = assembly.AddJoint("RightAileron")) Vehicle->rightAilerons = {right};
    assembly.AddBody();
    assembly.Show();
}

}  // namespace Vontra::Zan::Mission::Vehicle
