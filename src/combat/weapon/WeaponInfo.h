#pragma once

#include "combat/weapon/IWeapon.h"
#include "combat/weapon/MeleeFightMoveInfo.h"
#include "combat/weapon/WeaponLevel.h"
#include "combat/weapon/WeaponSlot.h"
#include "core/numbers/Protected.h"
#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Weapon {

KEYS(WeaponAbilityType, "WeaponAbility", None = "None", SelfieStick = "SelfieStick")

/// A weapon of the player or of a vehicle.
struct WeaponInfo : ShopItemInfo, WeaponValues, virtual IWeapon {
    DECLARE_RECORD()
    static constexpr int NumberOfLevels = 10;

    std::string FIELD(damageStat, "Stat/None", "StatType");  ///< makes it stronger
    WeaponSlot FIELD_AS(weaponSlot, "weaponSlot");
    std::string FIELD(vehicleShootButtonIcon, "", "Drawing");
    int FIELD(recoilForce);
    std::string FIELD(weaponAbility, WeaponAbilityType::None, "WeaponAbility");
    std::vector<StatsUpgrade> FIELD(statsUpgrade);  ///< while it is in the player's hand
    Asset<WeaponProgression> FIELD(weaponLevels);   ///< as many as NumberOfLevels, or none

    const std::vector<WeaponLevel>& WeaponLevels() const;
    int PriceOfLevel(int level) const;

    const std::string& GetName() const override { return IInfo::GetName(); }
    const std::string& Icon() const override { return icon; }
    const WeaponValues& Values() const override { return *this; }
    RewardType GetRewardType() const override { return RewardType::Weapon; }
    bool IsPluralReward() const override { return true; }
    bool IsHighlitedReward() const override { return true; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return false; }
    std::string Complaint(const IDatabaseManager& others) const override;
};

struct MeleeWeaponInfo : WeaponInfo {
    DECLARE_RECORD()
    std::vector<Asset<MeleeFightMoveInfo>> FIELD(meleeFightMoveInfos);
    std::string FIELD(kickSound, "None", "SoundTypes");  ///< of its own, beside what the target sounds like
};

struct FistWeaponInfo final : MeleeWeaponInfo {
    DECLARE_RECORD()
    float FIELD(cooldown, 0, "s");
};

/// Its bullets hit at once.
struct RangeWeaponInfo : WeaponInfo, RangeWeaponValues, virtual IRangeWeapon {
    DECLARE_RECORD()
    int FIELD(maxAmmo, 0, nullptr, {0, 1e6});  ///< that come with it
    // What the player is good at makes these better.
    std::string FIELD(maxAmmoStat, "Stat/None", "StatType");
    std::string FIELD(fireRateStat, "Stat/None", "StatType");
    std::string FIELD(cartridgeClipSizeStat, "Stat/None", "StatType");
    std::string FIELD(reloadSpeedStat, "Stat/None", "StatType");

    const RangeWeaponValues& Range() const override { return *this; }
    int RecoilForce() const override { return recoilForce; }
    int CartridgeAmmo() const override { return cartridgeAmmo.GetValue(); }
    void SetCartridgeAmmo(int value) const override { cartridgeAmmo.SetValue(value); }

private:
    mutable DoubleProtectedInt cartridgeAmmo;  // the one thing of a record that changes while the game runs
};

struct ProjectileWeaponInfo final : RangeWeaponInfo {
    DECLARE_RECORD()
    Template FIELD(projectilePrefab);
    Template ProjectilePrefab() const override { return projectilePrefab; }
};

/// Sprays: fire, above all.
struct ThrowerWeaponInfo final : RangeWeaponInfo {
    DECLARE_RECORD()
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
