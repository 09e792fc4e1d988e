#pragma once

#include <vector>

#include "services/items/MarketCategoryType.h"
#include "world/map/IBaseMapInfo.h"

namespace Vontra::Zan::Global::Map {

/// Something that he may take along on a quest.
struct QuestAllowedItemViewInfo {
    std::string Name;  ///< its key
    std::string Icon;
};

/// A quest, or one difficulty of it.
struct QuestMapInfo : IBaseMapInfo {
    static constexpr int NoStars = -1;

    int ID = 0;                 ///< of its mark
    std::string MapIconSprite;  ///< of its mark
    int StarsValue = NoStars;   ///< the most that he has earned
    bool IsAvailableToStart = false;
    bool WaitsForOthers = false;  ///< he has to win quests that come before it
    bool WasViewed = false;
    bool ReputationQuest = false;                    ///< it makes him a name in an area
    std::string LightGreenAreaUnlockReward{"None"};  ///< the area that it takes over

    // What he takes along. Its kind is as good as the mechanic that sells it.
    MarketCategoryType ItemCategoryDependency{};
    int ItemTierDependency = 0;
    std::vector<QuestAllowedItemViewInfo> AllowedItems;  ///< his own, the strongest first
    bool IsMechanicLevelEnough = true;
    std::string TargetMechanicName, TargetMechanicTitle;
    int TargetMechanicLevel = 1;

    // A weapon is lent to him.
    bool TryWeaponQuest = false;
    std::string WeaponModSprite;
};

/// A quest that can be played in several difficulties, the easiest first.
struct QuestWithDifficultsMapInfo : IBaseMapInfo {
    int ID = 0;
    std::vector<QuestMapInfo> QuestsInfos;
    int MaxAvailableStars = 0;  ///< of the hardest that he may play
};

}  // namespace Vontra::Zan::Global::Map
