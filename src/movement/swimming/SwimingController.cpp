#include "movement/swimming/SwimingController.h"

#include <cmath>

#include "player/humanoid/Steering.h"

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

namespace {

constexpr NameId Speed("speed"), IsDeep("isDeep"), SwimAnimSpeed("SwimAnimSpeed"), JumpState("Jump");

}  // namespace

void SwimingController::Init(Body& rigidbody, Animator& animator, float oceanLevel, bool hasPlunged) {
    controlledRigidbody = &rigidbody;
    controlledAnimator = &animator;
    animator.rootMotion = true;
    Transform& pose = rigidbody.Pose();
    startPosY = Max(pose.Position().y, oceanLevel);
    hasDived = false;
    isComingUp = hasPlunged;
    pose.SetRotation(Quat::Euler(0, pose.Rotation().EulerAngles().y, 0));
    jumpTime = -1;
    isMatchTargeted = true;
}

void SwimingController::DeInit() {
    if (controlledRigidbody) controlledRigidbody->SetKinematic(false);
    jumpTime = -1;
}

void SwimingController::MoveProcess(const SwimMovementInput& input, WaterInteractionType interactType, float delta) {
    Body& body = *controlledRigidbody;
    body.SetKinematic(IsJumping());
    if (IsJumping()) {
        MatchTarget();
        jumpTime -= delta;
        return;
    }
    constexpr float SpeedUpValue = 1.5f;
    constexpr float SwimSpeed = 2;  // m/s
    constexpr float DampTime = 0.1f;
    const float pace = input.SprintInput ? SpeedUpValue : 1;
    const Vec3 ahead = input.LookDirection.Normalized();
    const Vec3 way = (ahead * input.ForwardInput + Cross(Vec3::Up(), ahead) * input.SideInput) * (pace * SwimSpeed);
    Vec3 velocity = Lerp(body.Velocity(), way, Clamp01(delta));

    Transform& pose = body.Pose();
    const float turn = TurnInto(pose.DirectionToLocal(way), delta);
    if (turn != 0) pose.SetRotation(pose.Rotation() * Quat::Euler(0, turn, 0));

    const bool isUnderwater = interactType == WaterInteractionType::Underwater;
    if (isUnderwater) hasDived = true;
    Animator& animator = *controlledAnimator;
    animator.SetFloat(Speed, pace * Max(std::abs(input.ForwardInput), std::abs(input.SideInput)), DampTime, delta);
    animator.SetBool(IsDeep, isUnderwater);
    animator.SetFloat(SwimAnimSpeed, additionalSpeed + 1);

    isComingUp = isComingUp && input.IsDeepAbove && input.DiveInput == 0;
    constexpr float RiseSpeed = 1;  // m/s
    velocity.y = isComingUp ? RiseSpeed : VerticalSpeed(input, delta);
    constexpr float SinkSpeed = 0.4f;                                     // m/s
    const bool isLifted = interactType == WaterInteractionType::Walking;  // by a slope that he has swum over
    if (isLifted) velocity.y = -SinkSpeed;
    body.SetVelocity(velocity);
}

/// Up to where he came in; who has been down to the bottom may have come in there, and finds the surface by the water.
float SwimingController::VerticalSpeed(const SwimMovementInput& input, float delta) const {
    if (input.DiveInput <= 0) return input.DiveInput;
    const bool isBelowStart = controlledRigidbody->Pose().Position().y + delta < startPosY;
    return isBelowStart || (hasDived && input.IsDeepAbove) ? input.DiveInput : 0;
}

void SwimingController::Jump(const TargetMatch& target, float time) {
    Animator& animator = *controlledAnimator;
    animator.SetFloat(Speed, 0);
    animator.SetBool(IsDeep, false);
    animator.SetFloat(SwimAnimSpeed, 1);
    controlledRigidbody->SetVelocity({});
    jumpTarget = target;
    animator.CrossFade(JumpState, 0);
    isMatchTargeted = false;
    jumpTime = time;
}

void SwimingController::MatchTarget() {
    if (isMatchTargeted || NameId(controlledAnimator->State().name) != JumpState) return;
    controlledAnimator->MatchTarget(jumpTarget);
    isMatchTargeted = true;
}

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor
