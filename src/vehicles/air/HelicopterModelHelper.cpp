#include "vehicles/air/HelicopterModelHelper.h"

#include "engine/objects/Search.h"
#include "vehicles/assembly/VehicleAssembly.h"

namespace Vontra::Zan::Mission::Vehicle {

void HelicopterModelHelper::Assemble(VehicleAssembly& assembly) {
    Vehicle = FindComponent<HelicopterVehicleParent>(Owner());
    if (!Vehicle) Vehicle = &Owner().Add<HelicopterVehicleParent>();
    if (Object* const rotor = assembly.AddJoint("Rotor")) Vehicle->BladesBig = {rotor};
    if (Object* const tail = assembly.AddAxle("TailRotor", Quat::Euler(0, 0, 90))) Vehicle->BladesSmall = {tail};
    assembly.AddBody();
    assembly.Show();
}

}  // namespace Vontra::Zan::Mission::Vehicle
