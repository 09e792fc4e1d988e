#include "player/humanoid/HumanoidMovementController.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "player/humanoid/Steering.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::NPC {

namespace {

constexpr float JumperTurnSpeedMultiplyer = 0.3f;
constexpr float JumpPower = 6;            // m/s up
constexpr float AirSpeed = 6;             // m/s for a whole unit of the way that he wants
constexpr float AirControllPower = 2;     // 1/s
constexpr float StickToGroundPower = 10;  // 1/s
constexpr double JumpDelay = 0.3;         // s on the ground
constexpr float YInputForSprint = 1.2f, YInputForSprintWithoutStamina = 1;
constexpr float StepLength = 0.6f;
constexpr float MoveTreshold = 0.1f;
constexpr float RisingFast = 3;  // m/s

constexpr int KeepHeading = Body::TurnX | Body::TurnY | Body::TurnZ;  // whatever he bumps into doesn't turn him
constexpr int StandStill = KeepHeading | Body::MoveX | Body::MoveZ;

constexpr NameId Forward("Forward"), Side("Side"), OnGround("OnGround"), Jump("Jump"), JumpLeg("JumpLeg"), Aim("Aim"),
    JumpAside("JumpAside");

}  // namespace

HumanoidMovementController::HumanoidMovementController(const Surroundings& surroundings)
    : around(surroundings), time(surroundings.world.GetTime()), physics(surroundings.world.Get<Physics>()) {}

Animator& HumanoidMovementController::GetAnimator() const { return *controlledAnimator; }
double HumanoidMovementController::Now() const { return time.Now(); }
float HumanoidMovementController::Delta() const { return time.Delta(); }

void HumanoidMovementController::Init(Body& rigidbody, Collider& collider, Animator& animator) {
    controlledRigidbody = &rigidbody;
    mainCollider = &collider;
    controlledAnimator = &animator;
}

void HumanoidMovementController::MoveProcess(HumanoidMovementInput input) {
    Body& body = *controlledRigidbody;
    Vec3 velocity = body.Velocity();
    if (input.SprintInput && !input.AimInput) {
        const float strength = AdditionalSprintCondition() ? YInputForSprint : YInputForSprintWithoutStamina;
        const Vec2 way = Vec2(input.SideInput, input.ForwardInput).Normalized();
        input.SideInput = way.x * strength;
        input.ForwardInput = way == Vec2() ? strength : way.y * strength;
    }
    const Vec3 moveVector = WayOnGround(input.LookDirection, input.ForwardInput, input.SideInput);

    isLandingState = controlledAnimator->State().tag == "IsLanding";
    MakeFootsteps(input, velocity);
    if (!isLandingState) Turn(input, moveVector);
    CheckGround(velocity);
    const bool stands = onGround && moveVector == Vec3() && !onStickToGround;
    mainCollider->SetMaterial(stands ? around.highFrictionMaterial : around.zeroFrictionMaterial);
    body.SetFrozenAxes(stands ? StandStill : KeepHeading);
    if (onGround) {
        ControlOnGround(input, moveVector, velocity);
    } else {
        ControlInAir(moveVector, velocity);
    }
    UpdateAnimator(input, moveVector, velocity);
    isSprinting = input.SprintInput && onGround && !isLandingState;
    if (isSprinting) OnSprint();
    body.Pose().SetRotation(Quat::Euler(0, body.Pose().Rotation().EulerAngles().y, 0));
    body.SetVelocity(velocity);
}

void HumanoidMovementController::MakeFootsteps(const HumanoidMovementInput& input, Vec3 velocity) {
    if (!onGround || velocity.Length() <= MoveTreshold) return;
    constexpr float LowInputMultiplier = 4;
    float pace = 2 * Max(std::fabs(input.ForwardInput), std::fabs(input.SideInput));
    if (pace <= StepLength) pace /= LowInputMultiplier;
    if (pace <= MoveTreshold) return;
    if (timeToClipEnd > 0) {
        timeToClipEnd -= pace * Delta();
    } else {
        around.soundManager.Play("Move/Human", controlledRigidbody->Owner());
        timeToClipEnd = StepLength;
    }
}

void HumanoidMovementController::Turn(const HumanoidMovementInput& input, Vec3 moveVector) {
    Transform& pose = controlledRigidbody->Pose();
    const Vec3 local = pose.DirectionToLocal(input.AimInput ? input.LookDirection : moveVector);
    float turn = input.AimInput ? std::atan2(local.x, local.z) * ToDegrees : TurnInto(local, Delta());
    if (input.JumperMovement) turn *= JumperTurnSpeedMultiplyer;
    if (turn != 0) pose.SetRotation(Quat::AngleAxis(turn, Vec3::Up()) * pose.Rotation());
}

void HumanoidMovementController::CheckGround(Vec3 velocity) {
    Body& body = *controlledRigidbody;
    if (velocity.y < RisingFast) {
        const Vec3 position = body.Pose().Position();
        const auto floor = FloorBelow(position, physics, around.groundLayerMask);
        onGround = floor.has_value();
        if (floor && velocity.y <= 0) {
            const float step = Clamp01(Delta() * StickToGroundPower) * Distance(floor->point, position);
            if (step > 1e-4f) body.Pose().SetPosition(MoveTowards(position, floor->point, step));
            onStickToGround = true;
        }
        if (body.HasGravity() == onGround) {
            if (onGround) body.SetVelocity({});
            body.SetGravity(!onGround);
        }
    }
    if (!onGround) lastAirTime = Now();
}

void HumanoidMovementController::ControlOnGround(const HumanoidMovementInput& input, Vec3 moveVector, Vec3& velocity) {
    velocity.y = 0;
    const bool mayJump = Now() - lastAirTime > JumpDelay && !isLandingState && !controlledAnimator->IsInTransition();
    if (input.JumpInput && mayJump && AdditionalJumpCondition()) {
        onGround = false;
        velocity = {moveVector.x * AirSpeed, JumpPower, moveVector.z * AirSpeed};
        OnJump();
    }
    TakeAdditionalJump(velocity);
}

void HumanoidMovementController::ControlInAir(Vec3 moveVector, Vec3& velocity) {
    const float share = Clamp01(AirControllPower * Delta());
    velocity.x = Lerp(velocity.x, moveVector.x * AirSpeed, share);
    velocity.z = Lerp(velocity.z, moveVector.z * AirSpeed, share);
    controlledRigidbody->SetGravity(true);
    controlledRigidbody->AddForce(physics.Gravity());  // as much again, but on the whole body
    TakeAdditionalJump(velocity);
}

void HumanoidMovementController::TakeAdditionalJump(Vec3& velocity) {
    if (additionalJumpForce == Vec3()) return;
    onGround = false;
    velocity += additionalJumpForce;
    additionalJumpForce = {};
}

void HumanoidMovementController::UpdateAnimator(const HumanoidMovementInput& input, Vec3 moveVector, Vec3 velocity) {
    constexpr float Damping = 0.1f;  // s
    Animator& animator = *controlledAnimator;
    animator.rootMotion = onGround;
    Vec3 local = controlledRigidbody->Pose().DirectionToLocal(moveVector);
    if (input.AimInput) local = {input.SideInput, 0, input.ForwardInput};
    const float forward = Clamp(local.z, -1.0f, input.SprintInput ? YInputForSprint : 1.0f);
    animator.SetFloat(Forward, forward, Damping, Delta());
    animator.SetFloat(Side, local.x, Damping, Delta());
    animator.SetBool(OnGround, onGround);
    animator.SetBool(Aim, input.AimInput);
    if (onGround) {
        const float cycle = animator.State().time + 0.2f;
        animator.SetFloat(JumpLeg, cycle - std::floor(cycle) < 0.5f ? forward : -forward);
    } else {
        animator.SetFloat(Jump, velocity.y);
    }
    if (input.JumpAsideInput) animator.SetTrigger(JumpAside);
}

}  // namespace Vontra::Zan::Mission::NPC
