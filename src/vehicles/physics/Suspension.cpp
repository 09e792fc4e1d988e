/*
 * Carries the vehicle on one wheel: it finds how far the strut is pressed together and pushes the
 * body away from the ground accordingly. Each physical step works out camber, world axes and
 * compression before the force, which reads them, then exchanges drive and feedback with the
 * wheel. UpdateProcessFake takes the compression limit from its caller and leaves out the forces.
 * SetInitialParams must run before ResetParameters, which uses the side and the rest rotation.
 */
#include "vehicles/physics/Suspension.h"

#include "engine/math/Scalar.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(Suspension)

void Suspension::SetInitialParams() {
    initialRotation = Pose().LocalRotation();
    flippedSideFactor = Dot(Pose().Forward(), vp->Pose().Right()) < 0 ? -1 : 1;
}

void Suspension::ResetParameters() {
    const float caster = std::sin(casterAngle * ToRadians), side = std::sin(sideAngle * ToRadians);
    const float tilt = Max(std::abs(caster), std::abs(side));
    // A caster of 30 degrees has a sine of 0.5, giving (-0.5, -0.5, 0) before scaling where
    // flippedSideFactor is 1, and a lift of 0.25. Without angles it points straight down.
    localSpringDirection = Vec3(-caster * flippedSideFactor, tilt - 1, -side).Normalized();
    lift = tilt * tilt;
    GetCamber();
    targetCompression = 1;
    steerRangeMax = Max(steerRangeMin, steerRangeMax);
    Pose().SetLocalRotation(initialRotation);
}

void Suspension::FixedUpdateProcess() {
    // Undoes a limit that UpdateProcessFake may have left, which would cap the compression.
    targetCompression = 1;
    GetCamber();
    GetSpringVectors();
    GetCompression();
    ApplySuspensionForce();
    if (wheel) {
        targetDrive.active = driveEnabled;
        targetDrive.feedbackRPM = wheel->targetDrive.feedbackRPM;
        wheel->targetDrive.SetDrive(targetDrive);
    }
    GetSteerDegrees();
}

void Suspension::UpdateProcessFake(float targetCompess) {
    targetCompression = targetCompess;
    GetCamber();
    GetCompression();
    GetSteerDegrees();
}

void Suspension::GetCamber() {
    if (!solidAxleCamber || !oppositeWheel) {
        camberAngle = camberCurve.Evaluate(wheel ? wheel->travelDist : 0) + camberOffset;
        return;
    }
    const Object* const own = wheel ? wheel->visual.Get() : nullptr;
    const Object* const other = oppositeWheel->wheel ? oppositeWheel->wheel->visual.Get() : nullptr;
    // Without both visuals there is no axle to measure, so the last camber stays.
    if (!own || !other) return;
    const Vec3 axle = Pose().DirectionToLocal((other->Pose().Position() - own->Pose().Position()).Normalized());
    // On a level axle the other wheel lies at (0, 0, -1), where atan2 gives -90, so adding 90
    // makes that zero camber.
    camberAngle = camberOffset + std::atan2(axle.z, axle.y) * ToDegrees + 90;
}

void Suspension::GetSpringVectors() {
    const Matrix& place = Pose().ToWorld();
    maxCompressPoint = place.origin;
    upDir = place.up;
    forwardDir = place.forward;
    springDirection = place.Direction(localSpringDirection);
}

void Suspension::GetCompression() {
    const float distance = wheel ? wheel->contactPoint.distance : suspensionDistance;
    // 0.15 m of a 0.2 m strut gives 0.75. A strut without travel counts as fully pressed, which
    // leaves its support to the hard contact below.
    const float stretched = suspensionDistance > 0 ? Clamp01(distance / suspensionDistance) : 0;
    compression = Min(targetCompression, stretched);
    penetration = Min(distance, 0);
}

void Suspension::GetSteerDegrees() {
    steerDegrees = std::abs(steerAngle) * (steerAngle > 0 ? steerRangeMax : steerRangeMin);
}

void Suspension::Turn(float newSteerAngle) {
    steerAngle = newSteerAngle;
    GetSteerDegrees();
}

void Suspension::ApplySuspensionForce() {
    if (!wheel || !wheel->grounded) return;
    Body& body = *vp->VehicleBody;
    const Vec3 normal = vp->norm.forward;
    const float rising = Dot(body.VelocityAt(maxCompressPoint), normal);
    const Vec3 at = applyForceAtGroundContact ? wheel->contactPoint.point : wheel->Pose().Position();
    if (suspensionDistance > 0) {
        Vec3 direction = normal;
        if (leaningForce) {
            const float upright = Dot(normal, vp->upDir);
            // The fifth power lets the force swing quickly from the ground's normal to the strut's
            // own up: at 0.9 upright the normal's share is 0.59.
            direction = Lerp(upDir, normal, Min(std::abs(std::pow(upright, 5.0f)), 1));
        }
        float spring = springForceCurve.Evaluate(1 - compression);
        if (springExponent > 1) spring = std::pow(spring, springExponent);
        // At compression 0.75 a linear curve gives 0.25. Sinking at 0.5 m/s with a dampening of
        // 0.2 adds 0.1, so 0.35 of springForce pushes back.
        const float force = springForce * (spring - Clamp(rising, -1.0f, 1.0f) * springDampening);
        body.AddForceAt(direction * force, at, vp->SuspensionForceMode);
        Body* const ground = wheel->contactPoint.body;
        // A movable body underneath takes the opposite force.
        if (ground) ground->AddForceAt(direction * -force, wheel->contactPoint.point, vp->SuspensionForceMode);
    }
    if (applyHardContactForce && Near(compression, 0)) {
        // Both terms are 0 or less, so the minus sign below pushes outwards. Sunk in by 0.1 m and
        // falling at 3 m/s gives -2.1, and with 50 shared by four wheels a push of 26.25.
        const float push = penetration + Clamp(rising, -hardContactSensitivity, 0.0f);
        const float share = hardContactForce / static_cast<float>(vp->WheelsForUpdate.size());
        body.AddForceAt(normal * (-share * push), at, vp->SuspensionForceMode);
    }
}

Vec3 Suspension::WheelOffset(float travel, float wheelTurn, float radius) const {
    Vec3 offset = localSpringDirection * (suspensionDistance * travel) + Vec3::Up() * (lift * radius);
    if (pivotOffset != 0) {
        const float turn = wheelTurn * ToRadians;
        // The wheel swings on a circle around the strut. Subtracting forward makes the offset zero
        // when it points straight ahead.
        offset += (Vec3(std::sin(turn), 0, std::cos(turn)) - Vec3::Forward()) * pivotOffset;
    }
    return offset;
}

}  // namespace Vontra::Zan::Mission::Vehicle
