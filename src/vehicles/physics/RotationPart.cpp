/*
 * Turns the part from its rest: a steerAngle of -0.5 with steerRangeMin -40 gives -20 degrees.
 */
#include "vehicles/physics/RotationPart.h"

namespace Vontra::Zan::Mission::Vehicle {

void RotationPart::Rotate() {
    const float degrees = std::abs(steerAngle) * (steerAngle > 0 ? steerRangeMax : steerRangeMin);
    Pose().SetLocalRotation(initialRotation * Quat::AngleAxis(degrees, Vec3::Up()));
}

}  // namespace Vontra::Zan::Mission::Vehicle
