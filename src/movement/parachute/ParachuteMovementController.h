#pragma once

#include "core/Names.h"
#include "engine/physics/Body.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Actor::ParachuteActor {

struct ParachuteMovementInput {
    float ForwardInput = 0, SideInput = 0;
    Vec3 LookDirection;
};

/// Moves someone below an open parachute.
class ParachuteMovementController {
public:
    ParachuteMovementController(const Queries& queries, LayerMask ground) : queries(queries), ground(ground) {}

    /// `glideManeurability`: how well he steers, 1 to 3.
    void Init(Body& rigidbody, float rotationOffset, float glideManeurability);
    void DeInit();
    /// One physics step.
    void MoveProcess(const ParachuteMovementInput& movementInput);
    bool IsOnGround() const { return isOnGround; }

    /// As much of a turn as he makes in one step when he sinks that fast.
    static float ClampRotation(float delta, float offset, float yVelocity, float maneurability);

private:
    void Swing(const ParachuteMovementInput& movementInput, Vec3 ahead, float sinking) const;
    void TurnAbout(Vec3 pivot, Vec3 axis, float degrees) const;

    const Queries& queries;
    const LayerMask ground;
    Ref<Body> controlledRigidbody;
    float rotationOffset = 1;  // m
    float glideManeurability = 0, currentMaxAngle = 0;
    bool isOnGround = false;
};

}  // namespace Vontra::Zan::Mission::Actor::ParachuteActor
