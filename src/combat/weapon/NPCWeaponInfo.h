#pragma once

#include "combat/weapon/IWeapon.h"
#include "combat/weapon/MeleeFightMoveInfo.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Common::Weapon {

/// A weapon of people and bosses.
struct NPCWeaponInfo : IInfo, WeaponValues, virtual IWeapon {
    DECLARE_RECORD()
    const std::string& GetName() const override { return IInfo::GetName(); }
    const std::string& Icon() const override;
    const WeaponValues& Values() const override { return *this; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override;
    bool IsConsiderStatsOnEquip() const override { return false; }
};

struct NPCMeleeWeaponInfo final : NPCWeaponInfo {
    DECLARE_RECORD()
    std::vector<Asset<MeleeFightMoveInfo>> FIELD(meleeFightMoveInfos);
};

/// Some shots, then a pause.
struct BurstParametrs {
    bool FIELD(IsHaveBurst);
    int FIELD(ShotsInBurst, 1, nullptr, {1, 1000});
    float FIELD(DelayBetweenBursts, 0, "s", {0, 60});
};

struct RangeNPCWeaponInfo : NPCWeaponInfo, RangeWeaponValues, virtual IRangeWeapon {
    DECLARE_RECORD()
    BurstParametrs FIELD(burstParametrs);
    const RangeWeaponValues& Range() const override { return *this; }
};

struct NPCProjectileWeaponInfo final : RangeNPCWeaponInfo {
    DECLARE_RECORD()
    Template FIELD(projectilePrefab);
    Template ProjectilePrefab() const override { return projectilePrefab; }
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
