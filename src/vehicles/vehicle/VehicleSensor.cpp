#include "vehicles/vehicle/VehicleSensor.h"

#include "engine/objects/Search.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleSensor::SetStartCenterAndSize(Vec3 center, Vec3 size) {
    startCenter = center;
    startSize = size;
    ResetExpand();
}

void VehicleSensor::SetZExpand(float expand) {
    Trigger().SetSize(startSize + Vec3(0, 0, expand));
    Trigger().SetCenter(startCenter + Vec3(0, 0, expand / 2));
}

void VehicleSensor::OnTriggerStay(Collider& other) {
    if (!other.IsTrigger()) IsBlocked = true;
}

BoxCollider& VehicleSensor::Trigger() const { return *FindComponent<BoxCollider>(Owner()); }

}  // namespace Vontra::Zan::Mission::Vehicle
