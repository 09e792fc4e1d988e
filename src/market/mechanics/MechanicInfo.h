#pragma once

#include "services/achievements/IAchievementManager.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Mechanics {

struct BuildingUpgradeDependency {
    std::string FIELD(BuildingName, "", "BuildingName");
    int FIELD(BuildingLevel, 0, nullptr, {0, 100});

    bool operator==(const BuildingUpgradeDependency&) const = default;
};

/// A branch of what can be bought, such as the armory. Buildings open and raise it.
struct MechanicInfo final : IInfo {
    DECLARE_RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::vector<BuildingUpgradeDependency> FIELD(buildingUpgradeOrder);  ///< what each of its levels needs, from 1 on
    AchievementType FIELD(achievementTypeForOpenMechanic, AchievementType::None);  ///< is counted when it opens

    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Global::Mechanics

namespace Vontra {
using namespace Zan::Global::Mechanics;
}
