#include "combat/weapon/NPCWeaponInfo.h"

namespace Vontra::Zan::Common::Weapon {

DEFINE_RECORD(NPCWeaponInfo)
DEFINE_RECORD(NPCMeleeWeaponInfo)
DEFINE_RECORD(RangeNPCWeaponInfo)
DEFINE_RECORD(NPCProjectileWeaponInfo)

const std::string& NPCWeaponInfo::Icon() const {
    static const std::string none;
    return none;
}

const std::vector<StatsUpgrade>& NPCWeaponInfo::GetStatsUpgrade() const {
    static const std::vector<StatsUpgrade> none;
    return none;
}

}  // namespace Vontra::Zan::Common::Weapon
