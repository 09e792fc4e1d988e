#pragma once

#include <vector>

#include "combat/universaldialing/ICollisionEnter.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/animation/HumanBone.h"
#include "engine/data/Enum.h"
#include "engine/math/Quat.h"

namespace engine {
class Animator;
class AnimatorController;
class Body;
class Collider;
class NavAgent;
class Object;
struct Avatar;
template <class T>
class Asset;
}  // namespace engine

namespace Vontra::Zan::Common::Items {
struct ClothesInfo;
}

namespace Vontra {
using Zan::Common::Items::ClothesInfo;
}

namespace Vontra::Zan::Mission::Player {

class IIKReactable;
class PlayerModelHelper;

ENUM(PlayerModelType, None = 0, Simple = 10, Ragdoll = 20)

/// Carries the player's model, one kind of presenter for each way in which physics has to do with him. The player
/// manager knows which of them has it now.
class IPlayerPresenter : public virtual IWithID, public virtual ICollisionEnter {
public:
    virtual void Setup(int id, Object& playerModelInstance, const Asset<Avatar>& animatorAvatar) = 0;
    /// Lets go of the model.
    virtual void DeInit() = 0;
    virtual PlayerModelType UsedModelType() const = 0;

    /// It gets clip slots of its own.
    virtual void SetAnimatorController(const AnimatorController& controller) = 0;
    virtual Animator& GetAnimator() const = 0;
    virtual void SetIKReactable(IIKReactable* ikReactable) = 0;

    virtual Object& GetTransform() const = 0;  ///< at his feet
    virtual Object& GetTransformForEffects() const = 0;
    virtual Object& GetCameraTarget() const = 0;
    virtual PlayerModelHelper& GetModelHelper() const = 0;
    virtual Object* GetBodyPart(HumanBone bone) const = 0;

    // Null where there is none.
    virtual NavAgent* GetNavMeshAgent() const = 0;
    virtual Body* GetRigidbody() const = 0;
    virtual Collider* GetMainCollider() const = 0;
    /// `exceptSpecificColliders`: without the one that goes along with the hips.
    virtual std::vector<Collider*> GetPlayerColliders(bool exceptSpecificColliders) const = 0;
    virtual void SetRigidbodyMass(float mass) = 0;
    virtual void ResetRigidbodyMass() = 0;

    virtual void SetWeaponModel(Object& weaponModel) = 0;
    virtual void ShowWeapon(bool visible) = 0;
    virtual Object* GetMuzzleTransform() const = 0;
    virtual Object* GetSubShootVFXPoint() const = 0;
    /// The muzzle, but within the plane of his body.
    virtual Vec3 GetProjectionMuzzlePoint() const = 0;

    virtual void SetClothes(const std::vector<const ClothesInfo*>& clothes) = 0;
    virtual void ToggleHatAccessory(bool status) = 0;
    virtual void ToggleBackpackAccessory(bool status) = 0;
    virtual void ToggleSkateboardAccessory(bool status) = 0;
    virtual void ToggleActiveModel(bool status) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
