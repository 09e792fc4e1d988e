#pragma once

#include "engine/base/Tracked.h"
#include "engine/data/Assets.h"
#include "engine/physics/LayerMask.h"
#include "engine/physics/PhysicsMaterial.h"
#include "player/humanoid/HumanoidMovementInput.h"

namespace engine {
class Animator;
class Body;
class Collider;
class Object;
class Physics;
class Time;
class World;
}  // namespace engine
namespace Vontra::Zan::Global::Sound {
class ISoundManager;
}

namespace Vontra::Zan::Mission::NPC {

/// Moves someone on foot: speed, turns, jumps, and what his animator has to know. On the ground his clips carry him.
class HumanoidMovementController {
public:
    struct Surroundings {
        World& world;
        Global::Sound::ISoundManager& soundManager;
        LayerMask groundLayerMask;
        Asset<PhysicsMaterial> highFrictionMaterial, zeroFrictionMaterial;  ///< standing, moving
    };
    explicit HumanoidMovementController(const Surroundings& surroundings);
    virtual ~HumanoidMovementController() = default;

    void Init(Body& rigidbody, Collider& collider, Animator& animator);
    void DeInit() { additionalJumpForce = {}; }
    /// One step.
    void MoveProcess(HumanoidMovementInput movementInput);

    bool IsOnGround() const { return onGround; }
    bool IsLandingState() const { return isLandingState; }
    bool IsSprinting() const { return isSprinting; }
    /// Thrown in the next step, by that change of speed.
    void ApplyAdditionalJump(Vec3 force) { additionalJumpForce = force; }

protected:
    // What his breath allows, and costs him.
    virtual bool AdditionalJumpCondition() { return true; }
    virtual void OnJump() {}
    virtual bool AdditionalSprintCondition() { return true; }
    virtual void OnSprint() {}
    virtual void UpdateAnimator(const HumanoidMovementInput& movementInput, Vec3 moveVector, Vec3 velocity);

    double Now() const;
    float Delta() const;
    Animator& GetAnimator() const;

private:
    void MakeFootsteps(const HumanoidMovementInput& movementInput, Vec3 velocity);
    void Turn(const HumanoidMovementInput& movementInput, Vec3 moveVector);
    void CheckGround(Vec3 velocity);
    void ControlOnGround(const HumanoidMovementInput& movementInput, Vec3 moveVector, Vec3& velocity);
    void ControlInAir(Vec3 moveVector, Vec3& velocity);
    void TakeAdditionalJump(Vec3& velocity);

    Surroundings around;
    const Time& time;
    const Physics& physics;

    Ref<Body> controlledRigidbody;
    Ref<Collider> mainCollider;
    Ref<Animator> controlledAnimator;

    bool onGround = true, onStickToGround = false, isLandingState = false, isSprinting = false;
    double lastAirTime = 0;   // s
    float timeToClipEnd = 0;  // s, until the next footstep
    Vec3 additionalJumpForce;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
