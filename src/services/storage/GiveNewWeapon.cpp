#include "services/storage/GiveNewWeapon.h"

#include <algorithm>

#include "combat/weapon/WeaponInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Storage {

void GiveNewWeapon(IStorageManager& storageManager, const Common::Weapon::WeaponInfo& weapon) {
    const auto* const gun = dynamic_cast<const RangeWeaponInfo*>(&weapon);
    if (gun) gun->SetCartridgeAmmo(gun->cartridgeClipSize);
    storageManager.SetItemCount(weapon.GetName(),
                                gun ? std::max(gun->maxAmmo, 1) : 1);  // 0 would mean that he has none
}

}  // namespace Vontra::Zan::Global::Storage
