#include "vehicles/physics/VehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleParent::SetupVehicle(Body* rigidBody) {
    VehicleBody = rigidBody;
    VehicleEnv = VehicleEnvironment::None;
    if (!rigidBody) return;
    rigidBody->SetVelocity({});
    rigidBody->SetAngularVelocity({});
}

}  // namespace Vontra::Zan::Mission::Vehicle
