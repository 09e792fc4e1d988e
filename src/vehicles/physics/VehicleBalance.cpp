#include "vehicles/physics/VehicleBalance.h"

#include "engine/math/Scalar.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(VehicleBalance)

namespace {

constexpr float PitchForce = 2000;  // N m, in the air

}  // namespace

void VehicleBalance::FixedUpdateProcess() {
    const bool hasOneWheel = vp->WheelsForUpdate.size() == 1;
    const float noseDown = vp->velMag > endoSpeedThreshold ? 0.0f : 1.0f;
    actualPitchInput = hasOneWheel ? 0 : Clamp(vp->pitchInput, -1.0f, noseDown);
    if (vp->groundedWheels > 0) {
        ApplyLean();
    } else {
        vp->VehicleBody->AddLocalTorque({vp->pitchInput * PitchForce, 0, 0});
    }
}

void VehicleBalance::ApplyLean() {
    if (leanFactor.SquaredLength() == 0) return;
    Body& body = *vp->VehicleBody;
    const ForceMode mode = vp->BalanceForceMode;
    const bool onWall = InstabilityDotRange.InRange(vp->upDot) || InstabilityDotRange.InRange(vp->wheelNormalAverage.y);
    if (ForcedInstabilityOnWalls && onWall) return body.AddLocalForce({0, InstabilityForce, 0}, mode);

    const CarVehicleParent::GroundFrame& ground = vp->norm;
    const Vec3 target = ground.ToWorld(TargetLean());
    targetLeanActual = Lerp(targetLeanActual, target, 1 - leanSmoothness).Normalized();

    const Vec3 turning = vp->localAngularVel;
    const float pitchShare = vp->WheelsForUpdate.size() == 1 ? 1 : leanPitchCurve.Evaluate(std::abs(actualPitchInput));
    const float pitch = -(DotFactor * Dot(vp->forwardDir, targetLeanActual) - turning.x) * TorqueForce * pitchShare;
    const float roll = (-Dot(vp->rightDir, targetLeanActual) * DotFactor - turning.z) * TorqueForce;
    Vec3 torque = ground.right * pitch + ground.up * roll;
    if (vp->groundedWheels == 1) {
        const float yaw = leanFactor.y * vp->steerInput - Dot(body.AngularVelocity(), ground.forward);
        if (!vp->reversing) {
            torque += ground.forward * (yaw * TorqueForce * leanYawCurve.Evaluate(std::abs(vp->steerInput)));
        }
        if (leanFactor.y > 0) torque += ground.forward * yaw;
    }
    body.AddTorque(torque, mode);
}

/// The direction that its top shall point to, seen from the ground.
Vec3 VehicleBalance::TargetLean() const {
    const CarVehicleParent::GroundFrame& ground = vp->norm;
    const Vec3 normal = vp->wheelNormalAverage;
    Vec3 up = normal;
    if (normal.y > 0 && !Near(normal.y, 0)) up = Lerp(Vec3::Up(), normal, Min(2 * std::abs(ground.up.y), 1));
    const Vec3 level = ground.ToLocal(up);

    const float most = leanFactor.z;
    const float slide = Clamp(vp->localVelocity.x * slideLeanFactor, -most * slideLeanFactor, most * slideLeanFactor);
    const float bend = slide - leanRollCurve.Evaluate(std::abs(vp->localVelocity.z)) * most * vp->rollInput;
    const float pitch = std::pow(std::abs(actualPitchInput), pitchExponent) * (actualPitchInput < 0 ? -1.0f : 1.0f);
    const float busy = VehicleParent::MaxAbs(leanFactor.x * actualPitchInput, most * vp->rollInput);
    return {Lerp(level.x, Clamp(bend, -most, most), Min(std::abs(vp->rollInput), 1)), leanFactor.x * pitch,
            level.z * (1 - std::abs(busy))};
}

}  // namespace Vontra::Zan::Mission::Vehicle
