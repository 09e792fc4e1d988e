#include "world/pickups/PickupObject.h"

namespace Vontra::Zan::Mission::Pickups {

void PickupObject::Rotate(float delta) {
    Transform& pivot = rotatePivot ? rotatePivot->Pose() : Pose();
    pivot.SetRotation(pivot.Rotation() * Quat::AngleAxis(rotateSpeed * delta, Vec3::Up()));
}

}  // namespace Vontra::Zan::Mission::Pickups
