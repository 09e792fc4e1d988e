#pragma once

#include "combat/stats/IStatsUpgradeInfo.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Weapon {

/// A weapon of the player or of a vehicle. So far nobody shoots with it: it can be bought, given and equipped.
struct WeaponInfo : ShopItemInfo, IStatsUpgradeInfo {
    RECORD()
    std::vector<StatsUpgrade> FIELD(statsUpgrade);  ///< while it is in the player's hand

    RewardType GetRewardType() const override { return RewardType::Weapon; }
    bool IsPluralReward() const override { return true; }
    bool IsHighlitedReward() const override { return true; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return false; }
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
