#include "progression/dailytasks/DailyTaskChances.h"

#include <algorithm>

#include "progression/buildings/BuildingInfo.h"
#include "world/area/AreaNames.h"
#include "world/area/SavedArea.h"

namespace Vontra::Zan::Global::DailyTasks {

bool DailyTaskChances::Has(DailyTaskNeed need) const {
    switch (need) {
        case DailyTaskNeed::Advert:  // who has to wait for the next one can still watch it today
            return adsManager->IsRewardReady() || adsManager->GetTimeToReward() > 0;
        case DailyTaskNeed::BuildingSite:
            return HasBuildingSite();
        case DailyTaskNeed::Achievement:
            return !std::ranges::all_of(achievementProgress->GetAchievements(), &BaseAchievement::IsComplete);
        case DailyTaskNeed::DangerArea:
            return HasDangerArea();
        case DailyTaskNeed::Nothing:
            break;
    }
    return true;
}

/// He builds already, or can begin to.
bool DailyTaskChances::HasBuildingSite() const {
    return std::ranges::any_of(databaseManager->GetAllInfoByType<BuildingInfo>(), [this](const BuildingInfo* info) {
        return !info->isLocked && buildingManager->GetBuildingLevel(info->GetName()) < info->MaxLevel() &&
               StateOf(info->areaOwn) >= AreaState::LightGreen;
    });
}

bool DailyTaskChances::HasDangerArea() const {
    return std::ranges::any_of(databaseManager->GetAllInfoByType<AreaInfo>(),
                               [this](const AreaInfo* info) { return StateOf(info->GetName()) == AreaState::Red; });
}

AreaState DailyTaskChances::StateOf(const std::string& area) const {
    if (area == AreaNames::None) return AreaState::Green;
    return LoadArea(*preferenceManager, databaseManager->GetInfo<AreaInfo>(area)).State;
}

}  // namespace Vontra::Zan::Global::DailyTasks
