#pragma once

#include "combat/stats/IStatsUpgradeInfo.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Mission::Ability {

/// What the player can learn. So far nobody makes use of it: it can be bought, given and equipped.
struct AbilityInfo : ShopItemInfo, IStatsUpgradeInfo {
    RECORD()
    std::vector<StatsUpgrade> FIELD(statsUpgrade);

    RewardType GetRewardType() const override { return RewardType::Default; }
    bool IsPluralReward() const override { return false; }
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return true; }
};

}  // namespace Vontra::Zan::Mission::Ability

namespace Vontra {
using namespace Zan::Mission::Ability;
}
