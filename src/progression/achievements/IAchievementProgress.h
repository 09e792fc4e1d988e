#pragma once

#include "core/container/Bean.h"
#include "progression/achievements/BaseAchievement.h"

namespace Vontra::Zan::Global::Achievements {

/// How far he is with everything that is counted, and what waits for him.
class IAchievementProgress : public virtual IBean {
public:
    virtual const std::vector<BaseAchievement>& GetAchievements() const = 0;  ///< in the order of the catalogue
    /// Null when nothing of that kind is counted.
    virtual const BaseAchievement* FindAchievement(AchievementType type) const = 0;
    /// Pays all levels that wait, and returns what he got.
    virtual std::vector<Reward> CollectReward(AchievementType type) = 0;
};

}  // namespace Vontra::Zan::Global::Achievements
