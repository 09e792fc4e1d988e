#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"

namespace engine {
class Object;
}
namespace Vontra::Zan::Common::Weapon {
class Projectile;
}

namespace Vontra::Zan::Mission::NPC {

struct NPCWeaponConfig;

/// Why a weapon doesn't shoot now.
ENUM(CheckAvailableShootResult, Available = 0, Recharge = 1, BurstDelay = 2, ShootDelay = 3, WeaponChanging = 4)

/// Shoots for everybody but the player. `id` is that of the shooter: his shots don't hit himself.
class INPCShootManager : public virtual IBean {
public:
    /// Loads an empty weapon and counts the shots between two pauses, so ask before each shot.
    virtual CheckAvailableShootResult IsAvailableToShoot(NPCWeaponConfig& weaponConfig) = 0;
    virtual bool TargetInVision(int ownerID, Vec3 shootPosition, const Object& target, Vec3 targetOffset) const = 0;
    /// All bullets of one shot.
    virtual void NPCShoot(int id, NPCWeaponConfig& weaponConfig, Object& muzzle, Vec3 shootPosition,
                          Vec3 shootDirection) = 0;
    /// Null when the weapon launches nothing. `targetDeltaPosition`: how far the target has moved in the last step.
    virtual Zan::Common::Weapon::Projectile* ShootProjectile(int id, NPCWeaponConfig& weaponConfig, Object& muzzle,
                                                        Vec3 shootPosition, Vec3 targetPosition,
                                                        Vec3 targetDeltaPosition) = 0;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
