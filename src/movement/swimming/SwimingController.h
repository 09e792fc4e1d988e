#pragma once

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::Actor::SwimmingActor {

struct SwimMovementInput {
    float ForwardInput = 0, SideInput = 0;
    bool SprintInput = false;
    float DiveInput = 0;  ///< -1 down to 1 up
    Vec3 LookDirection;
    bool IsDeepAbove = false;  ///< a little higher it is still deep
};

/// Moves a swimmer. His clips carry him, this turns him, lets him dive and leads him out of the water.
class SwimingController {
public:
    /// He doesn't rise above that level, nor above where he is now if that is higher. From a plunge he comes up by
    /// himself.
    void Init(Body& rigidbody, Animator& animator, float oceanLevel, bool hasPlunged);
    void DeInit();
    void SetAdditionalSpeed(float value) { additionalSpeed = value; }  ///< a share of his usual speed

    /// One frame.
    void MoveProcess(const SwimMovementInput& movementInput, WaterInteractionType interactType, float delta);

    /// On to something that is out of the water: within that time, with a part of his body on that place.
    void Jump(const TargetMatch& target, float time);
    bool IsJumping() const { return jumpTime > 0; }

private:
    void MatchTarget();
    float VerticalSpeed(const SwimMovementInput& movementInput, float delta) const;

    Ref<Body> controlledRigidbody;
    Ref<Animator> controlledAnimator;
    float startPosY = 0;  // m
    bool hasDived = false;
    bool isComingUp = false;  // from his plunge
    float additionalSpeed = 0;

    float jumpTime = -1;  // s that are left
    TargetMatch jumpTarget;
    bool isMatchTargeted = true;
};

}  // namespace Vontra::Zan::Mission::Actor::SwimmingActor
