#include "npc/shoot/NPCWeaponConfig.h"

namespace Vontra::Zan::Mission::NPC {

NPCWeaponConfig::NPCWeaponConfig(const IWeapon* weapon) : Weapon(weapon) {
    const auto* const gun = dynamic_cast<const IRangeWeapon*>(weapon);
    if (!gun) return;
    constexpr int Endless = 100000;  // clips
    const RangeWeaponValues& values = gun->Range();
    CartridgeAmmo = values.cartridgeClipSize;
    ExistingAmmo = values.cartridgeClipSize * Endless;
    ShootSpeed = values.fireRate;
    ReloadSpeed = values.reloadSpeed;
    if (const auto* const info = dynamic_cast<const RangeNPCWeaponInfo*>(gun)) BurstParametrs = info->burstParametrs;
}

}  // namespace Vontra::Zan::Mission::NPC
