#pragma once

#include <string>

#include "combat/weapon/NPCWeaponInfo.h"

namespace Vontra::Zan::Mission::NPC {

/// A weapon in the hands of someone who is not the player, or on a vehicle that he doesn't drive.
struct NPCWeaponConfig {
    const IWeapon* Weapon = nullptr;
    Vec3 PositionOffset;  ///< m, of its model in his hand
    Quat RotationOffset;
    int ExistingAmmo = 0, CartridgeAmmo = 0;  ///< beside the clip, in it
    float ShootSpeed = 1, ReloadSpeed = 1;    ///< 1/s
    Zan::Common::Weapon::BurstParametrs BurstParametrs;
    bool IsCanUse = true;

    // Written while it shoots, in s of game time:
    double LastShootTime = 0;
    double RechargeStartTime = -1;      ///< -1: it isn't loaded now
    double ChangeWeaponStartTime = -1;  ///< -1: he has it in his hand already
    int ShootsCount = 0;                ///< since the last pause

    explicit NPCWeaponConfig(const IWeapon* weapon = nullptr);
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
