#pragma once

#include "combat/weapon/WeaponValues.h"
#include "services/stats/IStatsUpgradeInfo.h"

namespace Vontra::Zan::Common::Weapon {

class Projectile;

/// A weapon as those see it who use it: the record of one, or what it has become in the player's hands.
class IWeapon : public virtual Stats::IStatsUpgradeInfo {
public:
    virtual const std::string& GetName() const = 0;
    virtual const std::string& Icon() const = 0;
    virtual const WeaponValues& Values() const = 0;
};

/// One that shoots.
class IRangeWeapon : public virtual IWeapon {
public:
    virtual const RangeWeaponValues& Range() const = 0;
    virtual const AttackModifications& Modifications() const;
    virtual int RecoilForce() const { return 0; }
    /// What it launches; nothing for most.
    virtual Template ProjectilePrefab() const { return {}; }
    virtual int CartridgeAmmo() const { return 0; }  ///< in the clip
    /// Loading a gun doesn't change what kind of gun it is, hence const.
    virtual void SetCartridgeAmmo(int) const {}
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
