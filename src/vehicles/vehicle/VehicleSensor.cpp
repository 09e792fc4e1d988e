#include "vehicles/vehicle/VehicleSensor.h"

#include "engine/objects/World.h"
#include "engine/physics/Physics.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleSensor::SetStartCenterAndSize(Vec3 center, Vec3 size) {
    startCenter = center;
    startSize = size;
    longer = 0;
    queries = &GetWorld().Get<Physics>();
}

Box VehicleSensor::Space() const {
    const Vec3 ahead(0, 0, longer / 2);
    return {Pose().ToWorld().Point(startCenter + ahead), startSize / 2 + ahead, Pose().Rotation()};
}

bool VehicleSensor::IsBlocked() const {
    return queries->TouchesAny(Space(), Queries::Filter(obstacles, Triggers::Ignored).Except(Owner().Root()));
}

}  // namespace Vontra::Zan::Mission::Vehicle
