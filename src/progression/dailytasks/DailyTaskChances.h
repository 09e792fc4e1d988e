#pragma once

#include "core/container/Inject.h"
#include "monetization/ads/IAdsManager.h"
#include "progression/achievements/IAchievementProgress.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/dailytasks/DailyTaskInfo.h"
#include "services/content/IDatabaseManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "world/area/AreaState.h"

namespace Vontra::Zan::Global::DailyTasks {

/// What the player can do today: some things are over once he has done them all, and others come later.
class DailyTaskChances {
public:
    bool Has(DailyTaskNeed need) const;

private:
    bool HasBuildingSite() const;
    bool HasDangerArea() const;
    AreaState StateOf(const std::string& area) const;

    Inject<IAdsManager> adsManager;
    Inject<IBuildingManager> buildingManager;
    Inject<Achievements::IAchievementProgress> achievementProgress;
    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
};

}  // namespace Vontra::Zan::Global::DailyTasks
