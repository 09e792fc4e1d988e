#include "movement/fly/FlyPlayerMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "player/manager/IPlayerVitals.h"

namespace Vontra::Zan::Mission::Actor::FlyActor {

void FlyPlayerMovementController::Init(Body& rigidbody, Animator& animator) {
    controlledRigidbody = &rigidbody;
    controlledAnimator = &animator;
}

void FlyPlayerMovementController::MoveProcess(FlyMovementInput input, const FlyParametrs& parametrs,
                                              Player::IPlayerVitals& vitals) {
    ProcessSprint(input, vitals);
    ApplyForce(input, parametrs);
    RotateOnLookDirection(input);
    UpdateAnimator(input);
}

void FlyPlayerMovementController::ProcessSprint(FlyMovementInput& input, Player::IPlayerVitals& vitals) {
    if (!input.SprintInput) return;
    input.ForwardInput = 1;
    input.SprintInput = vitals.IsEnoughStaminaForAction(Player::StaminaActionType::FlySprint);
    if (input.SprintInput) vitals.ConfirmStaminaAction(Player::StaminaActionType::FlySprint);
}

void FlyPlayerMovementController::ApplyForce(const FlyMovementInput& input, const FlyParametrs& parametrs) const {
    const float speed = input.SprintInput ? parametrs.SprintSpeed : parametrs.NormalSpeed;
    const Vec3 ahead = input.LookDirection.Normalized();
    const Vec3 right = Cross(Vec3::Up(), input.LookDirection).Normalized();
    controlledRigidbody->SetVelocity((ahead * input.ForwardInput + right * input.SideInput) * speed);
}

void FlyPlayerMovementController::RotateOnLookDirection(const FlyMovementInput& input) const {
    constexpr float RotationSpeed = 5;  // 1/s
    Transform& pose = controlledRigidbody->Pose();
    pose.SetForward(Slerp(pose.Forward(), input.LookDirection, Time::Step * RotationSpeed));
}

void FlyPlayerMovementController::UpdateAnimator(const FlyMovementInput& input) const {
    constexpr float ForwardValueOnSprint = 2, Damping = 0.1f;  // s
    const float forward = input.SprintInput ? ForwardValueOnSprint : input.ForwardInput;
    controlledAnimator->SetFloat("Forward", forward, Damping, Time::Step);
    controlledAnimator->SetFloat("Side", input.SideInput, Damping, Time::Step);
}

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
