#pragma once

#include "services/achievements/IAchievementManager.h"
#include "services/content/IInfo.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::Achievements {

/// The tabs of the screen. All achievements are on the first one, too.
ENUM(AchievementCategory, Summary, Combat, Cars, Common, Special)

struct AchievementLevel {
    int FIELD(Rate, 1, nullptr, {1, 1e9});  ///< that it takes in all, not since the level before
    int FIELD(Experience);
    std::vector<Reward> FIELD(items);
    std::vector<Reward> FIELD(vipItems);
};

/// Something without which it doesn't count.
struct SpecificItemName {
    std::string FIELD(itemName, "", "Clothes, Weapon");
    bool FIELD(isActiveWeapon);  ///< he has to strike with it; else to wear it
};

/// Something that is counted, and what he gets for it.
struct AchievementInfo final : IInfo {
    RECORD()
    AchievementType FIELD(achievementType, AchievementType::None);
    AchievementCategory FIELD(category);
    std::string FIELD(descriptionKey, "", "Text");
    std::string FIELD(unitName);  ///< behind the numbers, in all languages: "m"
    std::vector<AchievementLevel> FIELD(levels);
    std::string FIELD(icon, "", "Drawing");
    bool FIELD(saveInUpdate);  ///< it grows all the time, and is saved once a second
    std::vector<SpecificItemName> FIELD(speficItemNames);

    std::string GetIcon() const override { return icon; }
    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Global::Achievements
