#pragma once

#include "core/Names.h"
#include "engine/base/Tracked.h"
#include "engine/data/Describe.h"
#include "engine/math/Vec3.h"

namespace engine {
class Animator;
class Body;
}  // namespace engine
namespace Vontra::Zan::Mission::Player {
class IPlayerVitals;
}

namespace Vontra::Zan::Mission::Actor::FlyActor {

struct FlyParametrs {
    float FIELD(NormalSpeed, 8, "m/s", {0, 9});  ///< below the speed at which walls knock him down
    float FIELD(SprintSpeed, 18, "m/s", {0, 100});
};

struct FlyMovementInput {
    float ForwardInput = 0, SideInput = 0;  ///< -1 to 1
    bool SprintInput = false;
    Vec3 LookDirection;
};

/// Flies him where he looks. Without input he hangs in the air.
class FlyPlayerMovementController {
public:
    void Init(Body& rigidbody, Animator& animator);
    /// One physics step. A sprint costs breath; without any he flies on at the usual speed.
    void MoveProcess(FlyMovementInput input, const FlyParametrs& parametrs, Player::IPlayerVitals& vitals);

private:
    static void ProcessSprint(FlyMovementInput& input, Player::IPlayerVitals& vitals);
    void ApplyForce(const FlyMovementInput& input, const FlyParametrs& parametrs) const;
    void RotateOnLookDirection(const FlyMovementInput& input) const;
    void UpdateAnimator(const FlyMovementInput& input) const;

    Ref<Body> controlledRigidbody;
    Ref<Animator> controlledAnimator;
};

}  // namespace Vontra::Zan::Mission::Actor::FlyActor
