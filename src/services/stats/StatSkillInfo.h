#pragma once

#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"
#include "services/stats/IStatsUpgradeInfo.h"

namespace Vontra::Zan::Common::Stats {

/// One level of something that the player can learn for good.
struct StatSkillInfo final : ShopItemInfo, virtual IStatsUpgradeInfo {
    RECORD()
    std::string FIELD(prevLevelStat, "", "StatSkill");  ///< empty at the ends
    std::string FIELD(nextLevelStat, "", "StatSkill");
    std::vector<StatsUpgrade> FIELD(statsUpgrade);

    RewardType GetRewardType() const override { return RewardType::Default; }
    bool IsPluralReward() const override { return false; }
    std::string Complaint(const IDatabaseManager& others) const override;
    const std::vector<StatsUpgrade>& GetStatsUpgrade() const override { return statsUpgrade; }
    bool IsConsiderStatsOnEquip() const override { return true; }
};

}  // namespace Vontra::Zan::Common::Stats

namespace Vontra {
using namespace Zan::Common::Stats;
}
