#include "progression/achievements/AchievementInfo.h"

#include <algorithm>

#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::Achievements {

std::string AchievementInfo::Complaint(const IDatabaseManager& others) const {
    if (achievementType == AchievementType::None) return "it says no achievementType";
    if (levels.empty()) return "it has no levels";
    if (!std::ranges::is_sorted(levels, std::less_equal(), &AchievementLevel::Rate)) {
        return "each level needs a higher Rate than the one before";
    }
    for (const AchievementInfo* other : others.GetAllInfoByType<AchievementInfo>()) {
        if (other == this) break;
        if (other->achievementType == achievementType) return other->GetName() + " counts the same";
    }
    return {};
}

}  // namespace Vontra::Zan::Global::Achievements
