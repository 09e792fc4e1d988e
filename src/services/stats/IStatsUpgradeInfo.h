#pragma once

#include "engine/data/Describe.h"
#include "services/stats/StatTypes.h"

namespace Vontra::Zan::Common::Stats {

/// Raises a stat, or lowers it.
struct StatsUpgrade {
    std::string FIELD(statName, "", "StatType");
    float FIELD(modifier);  ///< on the time axis of the stat's curve
};

/// What changes the player's stats.
class IStatsUpgradeInfo {
public:
    virtual ~IStatsUpgradeInfo() = default;
    virtual const std::vector<StatsUpgrade>& GetStatsUpgrade() const = 0;
    /// While it is worn. Otherwise it counts only as the weapon in hand.
    virtual bool IsConsiderStatsOnEquip() const = 0;
};

}  // namespace Vontra::Zan::Common::Stats
