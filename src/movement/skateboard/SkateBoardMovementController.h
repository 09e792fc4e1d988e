#pragma once

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Queries.h"

namespace Vontra::Zan::Mission::Actor::SkateBoardActor {

struct SkateBoardMovementInput {
    float ForwardInput = 0, SideInput = 0;
    Vec3 LookDirection;
    bool JumpInput = false;
    bool JumperMovement = false;  ///< a jump pad has thrown him
};

/// Rolls someone on a board: he pushes off, turns into his way, jumps, and lies as the ground does.
class SkateBoardMovementController {
public:
    SkateBoardMovementController(const Queries& queries, LayerMask groundLayerMask,
                                 Asset<PhysicsMaterial> frictionMaterial, Asset<PhysicsMaterial> highFrictionMaterial);

    /// Whether one stands steadily there with that skill, as somebody does whose up is that.
    static bool IsSteady(Vec3 up, const Transform& human, float skatingSkillValue);

    void Init(Body& rigidbody, Collider& mainCollider, Animator& animator, float skatingSkillValue);
    void DeInit();
    /// One physics step.
    void MoveProcess(const SkateBoardMovementInput& movementInput);
    /// Thrown in the next step, by that change of speed.
    void ApplyAdditionalJump(Vec3 force) { additionalJumpForce = force; }

    bool IsOnGround() const { return isOnGround; }
    bool CanMove() const;

private:
    void GroundCheck();
    bool StandsOnEdge() const;
    void GroundControl(const SkateBoardMovementInput& movementInput, Vec3& velocity);
    void ExtraTurnRotation(const SkateBoardMovementInput& movementInput);
    void Lean(float yaw);  ///< degrees in this step
    void UpdateAnimator(const SkateBoardMovementInput& movementInput, Vec3& velocity);

    const Queries& queries;
    const LayerMask groundLayerMask;
    const Asset<PhysicsMaterial> frictionMaterial, highFrictionMaterial;  // while he rides, after that

    Ref<Body> controlledRigidbody;
    Ref<Collider> controlledCollider;
    Ref<Animator> controlledAnimator;
    float skatingSkillValue = 0;
    bool isOnGround = true;
    Vec3 currentSurfaceNormal = Vec3::Up();
    float animationPushingDelay = -1, animationJumpingDelay = -1;  // s
    Vec3 additionalJumpForce;                                      // m/s
};

}  // namespace Vontra::Zan::Mission::Actor::SkateBoardActor
