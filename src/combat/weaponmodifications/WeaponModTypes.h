#pragma once

#include "core/Names.h"
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Common::WeaponModifications {

/// What levels make better.
KEYS(WeaponModTypes, "Mods", Damage = "Mod/CommonWeapon/Damage", CritChance = "Mod/CommonWeapon/CritChance",
     CritRate = "Mod/CommonWeapon/CritRate", ClipSize = "Mod/RangeWeapon/ClipSize",
     FireRate = "Mod/RangeWeapon/FireRate", ReloadSpeed = "Mod/RangeWeapon/ReloadSpeed",
     Stability = "Mod/RangeWeapon/Stability", ChainShot = "Mod/RangeWeapon/ChainShot",
     ExplosiveBullets = "Mod/RangeWeapon/ExplosiveBullets", HeavyImpactBullets = "Mod/RangeWeapon/HeavyImpactBullets",
     Richochet = "Mod/RangeWeapon/Richochet")

}  // namespace Vontra::Zan::Common::WeaponModifications

namespace Vontra {
using namespace Zan::Common::WeaponModifications;
}
