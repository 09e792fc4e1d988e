#include "movement/skateboard/SkateBoardMovementController.h"

#include <cmath>

#include "engine/objects/Time.h"
#include "player/humanoid/Steering.h"

namespace Vontra::Zan::Mission::Actor::SkateBoardActor {

SkateBoardMovementController::SkateBoardMovementController(const Queries& queries, LayerMask groundLayerMask,
                                                           Asset<PhysicsMaterial> frictionMaterial,
                                                           Asset<PhysicsMaterial> highFrictionMaterial)
    : queries(queries),
      groundLayerMask(groundLayerMask),
      frictionMaterial(std::move(frictionMaterial)),
      highFrictionMaterial(std::move(highFrictionMaterial)) {}

bool SkateBoardMovementController::IsSteady(Vec3 up, const Transform& human, float skill) {
    constexpr float RotationLimitAngle = 45;  // degrees, to any side but back
    const float limit = RotationLimitAngle * skill;
    return SignedAngle(up, Vec3::Up(), human.Right()) <= limit &&
           std::abs(SignedAngle(up, Vec3::Up(), human.Forward())) <= limit;
}

void SkateBoardMovementController::Init(Body& rigidbody, Collider& mainCollider, Animator& animator, float skill) {
    controlledRigidbody = &rigidbody;
    controlledCollider = &mainCollider;
    controlledAnimator = &animator;
    skatingSkillValue = skill;
    isOnGround = true;
    rigidbody.SetGravity(true);
    mainCollider.SetMaterial(frictionMaterial);
}

void SkateBoardMovementController::DeInit() {
    additionalJumpForce = {};
    if (controlledCollider) controlledCollider->SetMaterial(highFrictionMaterial);
}

bool SkateBoardMovementController::CanMove() const {
    const Transform& pose = controlledRigidbody->Pose();
    return !isOnGround || IsSteady(pose.Up(), pose, skatingSkillValue);
}

void SkateBoardMovementController::MoveProcess(const SkateBoardMovementInput& input) {
    Vec3 velocity = controlledRigidbody->Velocity();
    GroundCheck();
    if (isOnGround) {
        const Transform& pose = controlledRigidbody->Pose();
        velocity = Quat::AngleAxis(SignedAngle(velocity, pose.Forward(), pose.Up()), Vec3::Up()) * velocity;
        GroundControl(input, velocity);
    }
    ExtraTurnRotation(input);
    UpdateAnimator(input, velocity);
    controlledRigidbody->SetVelocity(velocity);
}

void SkateBoardMovementController::GroundCheck() {
    constexpr float RayStart = 0.1f, MaxDistanceToGround = 5, DistanceToGround = 0.2f;  // m
    const Vec3 start = controlledRigidbody->Pose().Position() + Vec3(0, RayStart, 0);
    const auto ground =
        queries.Raycast({start, -Vec3::Up()}, MaxDistanceToGround, {groundLayerMask, Triggers::Ignored});
    isOnGround = (ground && ground->distance < DistanceToGround) || StandsOnEdge();
    currentSurfaceNormal = ground ? ground->normal : Vec3::Up();
}

/// Such as that of a kerb, which the ray misses.
bool SkateBoardMovementController::StandsOnEdge() const {
    constexpr float Reach = 0.22f, Depth = 0.02f;  // m; walls beside him are farther away
    const Vec3 center = controlledRigidbody->Pose().Position() + Vec3(0, Reach - Depth, 0);
    return queries.TouchesAny(Sphere{center, Reach}, {groundLayerMask, Triggers::Ignored});
}

void SkateBoardMovementController::GroundControl(const SkateBoardMovementInput& input, Vec3& velocity) {
    constexpr float JumpPower = 7;     // m/s
    constexpr float JumpDelay = 0.8f;  // s
    if (input.JumpInput && animationJumpingDelay <= 0 && controlledAnimator->State().tag != "IsPushing") {
        animationJumpingDelay = JumpDelay;
        isOnGround = false;
        controlledAnimator->SetTrigger("Jump");
        velocity += currentSurfaceNormal * JumpPower;
    }
    animationJumpingDelay -= Time::Step;
    if (additionalJumpForce == Vec3()) return;
    isOnGround = false;
    velocity += additionalJumpForce;
    additionalJumpForce = {};
}

void SkateBoardMovementController::ExtraTurnRotation(const SkateBoardMovementInput& input) {
    constexpr float RotationLimitAngleY = 15;  // degrees in a step
    constexpr float JumperTurnSpeedMultiplier = 0.3f;
    Transform& pose = controlledRigidbody->Pose();
    const Vec3 way = WayOnGround(input.LookDirection, input.ForwardInput, input.SideInput);
    const float limit = RotationLimitAngleY * skatingSkillValue;
    float yaw = Clamp(TurnInto(pose.DirectionToLocal(way), Time::Step), -limit, limit);
    if (input.JumperMovement) yaw *= JumperTurnSpeedMultiplier;
    Lean(yaw);

    const Vec3 along = ProjectOnPlane(pose.Forward(), currentSurfaceNormal);
    const float pitch = SignedAngle(pose.Forward(), along, pose.Right()) * Time::Step;
    const float roll = SignedAngle(pose.Up(), currentSurfaceNormal, along) * Time::Step;
    pose.SetRotation(pose.Rotation() * Quat::Euler(pitch, yaw, roll));
}

void SkateBoardMovementController::Lean(float yaw) {
    constexpr float SharpestTurn = 100;   // degrees/s
    constexpr float LeaningTime = 0.25f;  // s
    const float share = Clamp(yaw / Time::Step / SharpestTurn, -1.0f, 1.0f);
    controlledAnimator->SetFloat("Turn", share * Clamp01(controlledRigidbody->Velocity().Length() / 5), LeaningTime,
                                 Time::Step);
}

void SkateBoardMovementController::UpdateAnimator(const SkateBoardMovementInput& input, Vec3& velocity) {
    constexpr float MoveThreshold = 0.1f, MaxSkatingSpeed = 10, SpeedPerPush = 4;  // m/s
    constexpr float PeriodForPushing = 1.5f;                                       // s
    Animator& animator = *controlledAnimator;
    if (animator.State().tag == "Start") {
        velocity = {};
        return;
    }
    if (input.ForwardInput > 0 && isOnGround && animationPushingDelay <= 0) {
        animator.SetTrigger("IsPushing");
        animationPushingDelay = PeriodForPushing;
        if (velocity.Length() < MaxSkatingSpeed * skatingSkillValue) {
            velocity += controlledRigidbody->Pose().Forward() * (SpeedPerPush * skatingSkillValue);
        }
    }
    if (velocity.Length() <= MoveThreshold) velocity = {};
    animationPushingDelay = Max(animationPushingDelay - Time::Step, 0);
}

}  // namespace Vontra::Zan::Mission::Actor::SkateBoardActor
