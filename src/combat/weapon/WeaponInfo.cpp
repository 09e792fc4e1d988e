#include "combat/weapon/WeaponInfo.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Common::Weapon {

DEFINE_RECORD(WeaponInfo)
DEFINE_RECORD(MeleeWeaponInfo)
DEFINE_RECORD(FistWeaponInfo)
DEFINE_RECORD(RangeWeaponInfo)
DEFINE_RECORD(ProjectileWeaponInfo)
DEFINE_RECORD(ThrowerWeaponInfo)

const std::vector<WeaponLevel>& WeaponInfo::WeaponLevels() const {
    static const std::vector<WeaponLevel> none;
    return weaponLevels ? weaponLevels->levels : none;
}

int WeaponInfo::PriceOfLevel(int level) const {
    return RoundToInt(static_cast<float>(currencyPrice) * WeaponLevels().at(level).priceShare);
}

std::string WeaponInfo::Complaint(const IDatabaseManager&) const {
    const int count = static_cast<int>(WeaponLevels().size());
    if (count == 0 || count == NumberOfLevels) return {};
    return "has " + std::to_string(count) + " levels, and not " + std::to_string(NumberOfLevels);
}

}  // namespace Vontra::Zan::Common::Weapon
