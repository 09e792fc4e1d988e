#pragma once

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Actor::FreeFallActor {

struct FreeFallMovementInput {
    float ForwardInput = 0, SideInput = 0;
    Vec3 LookDirection;
};

/// Moves someone who falls from high up: faster and faster, and a little to where he wants.
class FreeFallMovementController {
public:
    FreeFallMovementController(const Queries& queries, LayerMask ground);

    void Init(Body& rigidbody, Animator& animator);
    void DeInit();
    /// One physics step.
    void MoveProcess(const FreeFallMovementInput& movementInput);
    bool IsOnGround() const { return isOnGround; }

private:
    const Queries& queries;
    const LayerMask ground;
    const Vec3 gravityDelta;  // m/s, by which `delta` grows in a step
    const float sqrGravity;   // to where it grows

    Ref<Body> controlledRigidbody;
    Ref<Animator> controlledAnimator;
    bool isOnGround = false;
    Vec3 delta;  // m/s, that he falls faster than by gravity alone
};

}  // namespace Vontra::Zan::Mission::Actor::FreeFallActor
