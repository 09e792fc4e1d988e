#pragma once

#include "services/achievements/IAchievementManager.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::SecretPlaces {

struct SecretPlaceInfo final : IInfo {
    RECORD()
    std::string FIELD(resourceName, "", "ResourceName");  ///< what stands there
    AchievementType FIELD(achievementType, AchievementType::None);
};

}  // namespace Vontra::Zan::Mission::SecretPlaces
