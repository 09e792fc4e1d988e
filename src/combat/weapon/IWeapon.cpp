#include "combat/weapon/IWeapon.h"

namespace Vontra::Zan::Common::Weapon {

const AttackModifications& IRangeWeapon::Modifications() const {
    static const AttackModifications none;
    return none;
}

}  // namespace Vontra::Zan::Common::Weapon
