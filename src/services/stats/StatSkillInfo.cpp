#include "services/stats/StatSkillInfo.h"

#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Common::Stats {

/// Screens walk along the levels, so each has to lead to the next one and back, and they have to end.
std::string StatSkillInfo::Complaint(const IDatabaseManager& others) const {
    constexpr int MostLevels = 100;
    const StatSkillInfo* level = this;
    for (int count = 0; count < MostLevels; ++count) {
        if (level->nextLevelStat.empty()) return {};
        const auto* const next = others.FindInfo<StatSkillInfo>(level->nextLevelStat);
        if (!next) return "has no next level " + level->nextLevelStat;
        if (next->prevLevelStat != level->GetName()) return next->GetName() + " follows another level than this one";
        level = next;
    }
    return "its levels form a ring";
}

}  // namespace Vontra::Zan::Common::Stats
