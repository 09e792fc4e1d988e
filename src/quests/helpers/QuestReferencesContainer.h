#pragma once

#include "core/Names.h"
#include "engine/objects/Template.h"

namespace Vontra::Zan::Mission::QuestManager {
class IQuestManager;
}
namespace Vontra::Zan::Mission::UniversalDialing {
class AreaCleaner;
}

namespace Vontra::Zan::Mission::QuestManager::Helpers {

class QuestAddObjectToManagerHelper;
class QuestAdsHelper;
class QuestBossHelper;
class QuestCustomPrefabHelper;
class QuestFailTasksHelper;
class QuestNpcHelper;
class QuestPlayerHelper;
class QuestPoliceHelper;
class QuestScoreHelper;
class QuestStopwatchHelper;
class QuestTimerHelper;
class QuestVehicleHelper;
class QuestZoneHelper;

/// What all tasks share. Whatever else one needs it injects.
struct QuestReferencesContainer {
    IQuestManager* QuestManagerInstance = nullptr;

    UniversalDialing::AreaCleaner* SpawnCleaner = nullptr;
    QuestNpcHelper* NpcHelper = nullptr;
    QuestVehicleHelper* VehicleHelper = nullptr;
    QuestCustomPrefabHelper* CustomPrefabHelper = nullptr;
    QuestPlayerHelper* PlayerHelper = nullptr;
    QuestPoliceHelper* PoliceHelper = nullptr;
    QuestScoreHelper* ScoreHelper = nullptr;
    QuestTimerHelper* TimerHelper = nullptr;
    QuestZoneHelper* ZoneHelper = nullptr;
    QuestAdsHelper* AdsHelper = nullptr;
    QuestBossHelper* BossHelper = nullptr;
    QuestStopwatchHelper* StopwatchHelper = nullptr;
    QuestAddObjectToManagerHelper* AddObjectToManagerHelper = nullptr;
    QuestFailTasksHelper* FailTasksHelper = nullptr;

    // Markers: go there; go to him, or beware of him.
    Template ReachPointPrefab, GreenArrowPrefab, RedArrowPrefab;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
