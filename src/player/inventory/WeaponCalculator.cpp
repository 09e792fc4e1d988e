#include "player/inventory/WeaponCalculator.h"

#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "engine/math/Scalar.h"
#include "services/stats/IStatsManager.h"

namespace Vontra::Zan::Mission::Inventory {

static std::unique_ptr<ResultingWeapon> Make(const WeaponInfo& info) {
    switch (info.weaponType) {
        case WeaponType::Melee:
            return std::make_unique<MeleeResultingWeapon>(dynamic_cast<const MeleeWeaponInfo&>(info));
        case WeaponType::Projectile:
            return std::make_unique<ProjectileResultingWeapon>(dynamic_cast<const ProjectileWeaponInfo&>(info));
        default:
            return std::make_unique<RangedResultingWeapon>(dynamic_cast<const RangeWeaponInfo&>(info));
    }
}

std::unique_ptr<ResultingWeapon> WeaponCalculator::CalculateWeapon(const WeaponInfo& weaponInfo, bool fullUpgrade) {
    std::unique_ptr<ResultingWeapon> weapon = Make(weaponInfo);
    Recalculate(*weapon, fullUpgrade);
    return weapon;
}

void WeaponCalculator::Recalculate(ResultingWeapon& weapon, bool fullUpgrade) {
    weapon.FillWeaponFields();
    if (auto* const ranged = dynamic_cast<RangedResultingWeapon*>(&weapon)) ScaleByStats(*ranged);
    if (fullUpgrade) {
        weaponModsManager->GetModedVersion(WeaponInfo::NumberOfLevels - 1, weapon);
    } else {
        weaponModsManager->GetModedVersion(weapon);
    }
    weapon.values.damage *= 1 + statsManager->GetOptionalStatValue(weapon.Info().damageStat);
}

void WeaponCalculator::ScaleByStats(RangedResultingWeapon& weapon) const {
    const RangeWeaponInfo& info = weapon.RangeInfo();
    const auto better = [this](const std::string& stat) { return statsManager->GetOptionalStatValue(stat) + 1; };
    weapon.range.fireRate *= better(info.fireRateStat);
    weapon.range.reloadSpeed *= better(info.reloadSpeedStat);
    const float clip = better(info.cartridgeClipSizeStat) * static_cast<float>(weapon.range.cartridgeClipSize);
    weapon.range.cartridgeClipSize = RoundToInt(clip);
}

}  // namespace Vontra::Zan::Mission::Inventory
