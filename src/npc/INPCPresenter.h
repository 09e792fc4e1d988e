#pragma once

#include "core/runtimeid/RuntimeID.h"
#include "engine/data/Assets.h"
#include "engine/math/Quat.h"

namespace engine {
class Animator;
class Collider;
class Object;
struct Avatar;
}  // namespace engine

namespace Vontra::Zan::Mission::Common {
class ModelHelper;
}

namespace Vontra::Zan::Mission::NPC {

struct NPCWeaponConfig;

/// Carries someone's model: a kind of its own for those who wait, fight, lie, or sit in a vehicle. It is lent by a
/// pool.
class INPCPresenter : public virtual IWithID {
public:
    virtual void Setup(Object& model, const Asset<Avatar>& modelAvatar,
                       int npcId) = 0;
    /// Lets go of the model.
    virtual void DeInit() = 0;
    virtual void PlaceWeaponInHand(const NPCWeaponConfig& weaponConfig) = 0;
    virtual Animator& GetAnimator() const = 0;
    virtual Collider* GetMainCollider() const = 0;
    virtual Object& GetTransform() const = 0;
    virtual Object& GetModel() const = 0;
    virtual Mission::Common::ModelHelper& GetModelHelper() const = 0;
    /// Null while this one has no gun in his hand.
    virtual Object* GetWeaponMuzzle() const = 0;
    virtual Vec3 GetSourcePosition() const = 0;
    virtual Quat GetSourceRotation() const = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
