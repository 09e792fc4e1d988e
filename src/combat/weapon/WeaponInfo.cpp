#include "combat/weapon/WeaponInfo.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Common::Weapon {

const std::vector<WeaponLevel>& WeaponInfo::WeaponLevels() const {
    static const std::vector<WeaponLevel> none;
    return weaponLevels ? weaponLevels->levels : none;
}

int WeaponInfo::PriceOfLevel(int level) const {
    return RoundToInt(static_cast<float>(currencyPrice) * WeaponLevels().at(level).priceShare);
}

}  // namespace Vontra::Zan::Common::Weapon
