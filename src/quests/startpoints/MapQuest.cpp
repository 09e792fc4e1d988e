#include "quests/startpoints/MapQuest.h"

#include <algorithm>

#include "quests/questmanager/StoryQuest.h"
#include "ui/map/QuestMapInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

MapQuest::MapQuest(const BaseQuestInfo& info, std::vector<StoryQuest*> levels, int id)
    : Id(id),
      Info(info),
      Levels(std::move(levels)),
      Place(Levels.front()->StartPoint()),
      HasLevels(&info != &Levels.front()->Info()) {
    for (StoryQuest* const level : Levels) level->RuntimeID = id;
}

bool MapQuest::IsManual() const { return !HasLevels && Quest().Info().manualActivation; }
bool MapQuest::IsRepeatable() const { return HasLevels || Quest().Info().isRepeatable; }

bool MapQuest::CanBegin() const {
    return HasLevels ? std::ranges::any_of(Levels, &StoryQuest::AreAreasReady)
                     : Quest().IsAllDependenciesAreEliminated();
}

std::string MapQuest::ReputationArea() const {
    for (const StoryQuest* const level : Levels) {
        if (std::string area = level->ReputationArea(); !area.empty()) return area;
    }
    return {};
}

std::string MapQuest::AreaToTakeOver() const {
    for (const StoryQuest* const level : Levels) {
        if (std::string area = level->AreaToTakeOver(); !area.empty()) return area;
    }
    return {};
}

int MapQuest::BestStars() const {
    if (!HasLevels) return Quest().BestStarsOnMap();
    int stars = 0;
    for (const StoryQuest* const level : Levels) {
        if (level->IsAllDependenciesAreEliminated() && level->IsMechanicLevelEnoughForQuest())
            stars = level->BestStarsOnMap();
    }
    return stars;
}

}  // namespace Vontra::Zan::Mission::QuestManager
