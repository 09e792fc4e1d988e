#include "movement/parachute/ParachuteMovementController.h"

#include <cmath>

#include "engine/objects/Time.h"
#include "player/humanoid/Steering.h"

namespace Vontra::Zan::Mission::Actor::ParachuteActor {

void ParachuteMovementController::Init(Body& rigidbody, float offset, float maneurability) {
    constexpr float RotationLimitAngleZ = 20;  // degrees
    controlledRigidbody = &rigidbody;
    rotationOffset = offset;
    glideManeurability = maneurability;
    currentMaxAngle = RotationLimitAngleZ * maneurability;
    isOnGround = false;
}

void ParachuteMovementController::DeInit() {
    if (controlledRigidbody) controlledRigidbody->SetVelocity({});
}

void ParachuteMovementController::MoveProcess(const ParachuteMovementInput& input) {
    constexpr float GlideSpeed = 15, MaxVerticalVelocity = 3;  // m/s
    constexpr float TailorCoef = 0.5f, FlyRange = 1.5f;
    const Vec3 side = WayOnGround(input.LookDirection, 0, input.SideInput) * glideManeurability;
    const Vec3 way = side - Vec3::Up() * input.ForwardInput;

    // His forward axis turns with all the rest of him, so that he keeps his bank.
    Transform& pose = controlledRigidbody->Pose();
    const Vec3 heading = pose.Forward();
    pose.SetRotation(Quat::FromTo(heading, Lerp(heading, side, Clamp01(Time::Step))) * pose.Rotation());

    const float steepness = way.Normalized().y;
    const float sinkTarget = MaxVerticalVelocity * (steepness - 1) * std::abs(steepness);
    const float sinking = Lerp(controlledRigidbody->Velocity().y, sinkTarget, Clamp01(glideManeurability * Time::Step));
    const Vec3 ahead = pose.Forward().Flat().Normalized();
    const Vec3 velocity = ahead * ((way.y + FlyRange) * TailorCoef * GlideSpeed) + Vec3(0, sinking, 0);
    controlledRigidbody->SetVelocity(velocity * Min(1, GlideSpeed / Max(velocity.Length(), 1)));

    Swing(input, ahead, sinking);
    isOnGround = FloorBelow(pose.Position(), queries, ground).has_value();
}

/// He banks into his turns and pitches down when he dives, like a pendulum below his canopy.
void ParachuteMovementController::Swing(const ParachuteMovementInput& input, Vec3 ahead, float sinking) const {
    constexpr float RotationLimitAngleX = 15, RotationThreshold = 0.1f;  // degrees
    const Transform& pose = controlledRigidbody->Pose();
    const Vec3 angles = pose.Rotation().EulerAngles();
    const Vec3 pivot = pose.Position() + pose.Up() * rotationOffset;
    const auto turnTo = [&](float target, float angle, Vec3 axis) {
        const float missing = target - DeltaAngle(0, angle);
        if (std::abs(missing) <= RotationThreshold) return;
        const float turn = missing * Clamp01(glideManeurability * Time::Step);
        TurnAbout(pivot, axis, ClampRotation(turn, rotationOffset, sinking, glideManeurability));
    };
    turnTo(-input.SideInput * currentMaxAngle, angles.z, ahead);
    turnTo(input.ForwardInput * RotationLimitAngleX, angles.x, Cross(Vec3::Up(), ahead));
}

float ParachuteMovementController::ClampRotation(float delta, float offset, float yVelocity, float maneurability) {
    const float limit = maneurability * ToDegrees * 0.5f * std::abs(yVelocity) * Time::Step / offset;
    return Clamp(delta, -limit, limit);
}

void ParachuteMovementController::TurnAbout(Vec3 pivot, Vec3 axis, float degrees) const {
    Transform& pose = controlledRigidbody->Pose();
    const Quat turn = Quat::AngleAxis(degrees, axis);
    pose.SetPose(pivot + turn * (pose.Position() - pivot), turn * pose.Rotation());
}

}  // namespace Vontra::Zan::Mission::Actor::ParachuteActor
