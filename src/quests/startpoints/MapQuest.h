#pragma once

#include <string>
#include <vector>

#include "quests/questmanager/QuestInfo.h"
#include "world/city/Spot.h"

namespace Vontra::Zan::Mission::QuestManager {

class StoryQuest;

/// What a place on the map stands for: a quest, or all levels of one.
class MapQuest {
public:
    /// A quest without levels is its only one. The easiest comes first.
    MapQuest(const BaseQuestInfo& info, std::vector<StoryQuest*> levels, int id);

    const int Id;  ///< of its marks and its notice
    const BaseQuestInfo& Info;
    const std::vector<StoryQuest*> Levels;
    const Spot Place;
    const bool HasLevels;

    StoryQuest& Quest() const { return *Levels.front(); }

    bool IsManual() const;      ///< it waits until somebody wants it
    bool IsRepeatable() const;  ///< with levels it always is
    bool CanBegin() const;
    std::string ReputationArea() const;  ///< the first where it makes him a name, or none
    std::string AreaToTakeOver() const;  ///< or none
    /// Of the hardest level that he can play now; less than 0: it has none.
    int BestStars() const;
};

}  // namespace Vontra::Zan::Mission::QuestManager
