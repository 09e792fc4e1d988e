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

bool VehicleSensor::IsBlocked() const {
    const Vec3 ahead(0, 0, longer / 2);
    const Box box{Pose().ToWorld().Point(startCenter + ahead), startSize / 2 + ahead, Pose().Rotation()};
    return queries->TouchesAny(box, Queries::Filter(obstacles, Triggers::Ignored).Except(Owner().Root()));
}

}  // namespace Vontra::Zan::Mission::Vehicle
