#pragma once

#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/math/Bounds.h"
#include "engine/physics/LayerMask.h"

namespace engine {
class Object;
}
namespace Vontra::Zan::Common::Weapon {
class IWeapon;
}

namespace Vontra::Zan::Mission::PlayerShoot {

struct PlayerShootEvent : BaseEvent {};
struct PlayerShootEventParametrs {
    Vec3 HitPosition;
    int RecoilForce = 0;
};

/// Shoots with what the player holds, or with the guns of his vehicle.
class IPlayerShootManager : public virtual IBean,
                            public virtual IEventController<PlayerShootEvent, PlayerShootEventParametrs> {
public:
    virtual bool IsShooting() const = 0;
    /// How far a vehicle's guns can turn, radians.
    virtual void SetBoundAngels(float xMaxAngle, float yMaxAngle) = 0;
    /// He sits in that box, seen from his presenter: shots begin outside of it.
    virtual void SetBoundVolume(const Bounds& innerShooterBounds) = 0;
    virtual void ResetBoundVolume() = 0;
    /// Whether what flies goes where the camera looks, or where the gun does.
    virtual void SetAimShoot(bool stat) = 0;
    /// 0: the main guns, 1: the second ones. The weapon has to live until the slot gets another one.
    virtual void EquipSlotWeapon(const Zan::Common::Weapon::IWeapon* newSlotWeapon, const std::vector<Object*>& muzzles,
                                 int slotNumber) = 0;
    /// Back to what he holds in his hand.
    virtual void UnequipAllVehicleSlotWeapon() = 0;
};

/// What others who shoot have in common with the player.
class IShootParametrs : public virtual IBean {
public:
    virtual const std::string& GetDustHitEffectType() const = 0;
    virtual LayerMask GetShootLayerMask() const = 0;
};

}  // namespace Vontra::Zan::Mission::PlayerShoot

namespace Vontra {
using namespace Zan::Mission::PlayerShoot;
}
