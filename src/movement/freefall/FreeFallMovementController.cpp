#include "movement/freefall/FreeFallMovementController.h"

#include "engine/objects/Time.h"
#include "player/humanoid/Steering.h"

namespace Vontra::Zan::Mission::Actor::FreeFallActor {

namespace {

constexpr float AdditionalGravity = 1.8f;

Vec3 AtMost(Vec3 velocity, float speed) {
    const float length = velocity.Length();
    return length > speed ? velocity * (speed / length) : velocity;
}

}  // namespace

FreeFallMovementController::FreeFallMovementController(const Queries& queries, LayerMask ground)
    : queries(queries),
      ground(ground),
      gravityDelta(queries.Gravity() * 0.01f),
      sqrGravity(queries.Gravity().SquaredLength() * AdditionalGravity) {}

void FreeFallMovementController::Init(Body& rigidbody, Animator& animator) {
    controlledRigidbody = &rigidbody;
    controlledAnimator = &animator;
    isOnGround = false;
    delta = {};
}

void FreeFallMovementController::DeInit() {
    constexpr float StopMaxVelocity = 10;  // m/s
    controlledRigidbody->SetVelocity(isOnGround ? Vec3() : AtMost(controlledRigidbody->Velocity(), StopMaxVelocity));
}

void FreeFallMovementController::MoveProcess(const FreeFallMovementInput& input) {
    constexpr float GlideSpeed = 10, MaxVelocity = 20;  // m/s
    constexpr float AnimationDampTime = 0.5f;           // s
    Transform& pose = controlledRigidbody->Pose();
    const Vec3 way = WayOnGround(input.LookDirection, input.ForwardInput, input.SideInput);
    pose.SetForward(Lerp(pose.Forward(), way, Clamp01(Time::Step)));
    const Vec3 ahead = pose.Forward().Flat().Normalized();
    const float glide = GlideSpeed * (Dot(ahead, way.Normalized()) + 1);
    if (delta.SquaredLength() < sqrGravity) delta += gravityDelta;
    const Vec3 velocity = ahead * glide + Vec3(0, controlledRigidbody->Velocity().y, 0);
    controlledRigidbody->SetVelocity(AtMost(velocity, MaxVelocity) + delta);

    controlledAnimator->SetFloat("Forward", input.ForwardInput, AnimationDampTime, Time::Step);
    controlledAnimator->SetFloat("Side", input.SideInput, AnimationDampTime, Time::Step);
    isOnGround = FloorBelow(pose.Position(), queries, ground).has_value();
}

}  // namespace Vontra::Zan::Mission::Actor::FreeFallActor
