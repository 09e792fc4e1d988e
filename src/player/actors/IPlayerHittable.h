#pragma once

#include "combat/universaldialing/DamageType.h"
#include "engine/physics/Body.h"

namespace Vontra::Zan::Mission::Player {

/// How the player's body reacts. What it costs him is counted elsewhere.
class IPlayerHittable {
public:
    virtual ~IPlayerHittable() = default;
    virtual void PlayerHit(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) = 0;
    /// Something throws him.
    virtual void PlayerExplode(Vec3 explosionDirection, DamageType damageType, float force,
                               ForceMode applyForceMode) = 0;
    virtual void PlayerDie() = 0;
    /// He is back, at another place.
    virtual void PlayerResurrect() = 0;
};

/// Leads the limbs of the player's figure away from its clips.
class IIKReactable {
public:
    virtual ~IIKReactable() = default;
    /// Once for each layer of his animator that asks for it.
    virtual void ProcessPlayerAnimatorIK(int layerIndex) = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
