#pragma once

#include "combat/universaldialing/AreaCleaner.h"
#include "quests/helpers/QuestAddObjectToManagerHelper.h"
#include "quests/helpers/QuestAdsHelper.h"
#include "quests/helpers/QuestBossHelper.h"
#include "quests/helpers/QuestCustomPrefabHelper.h"
#include "quests/helpers/QuestFailTasksHelper.h"
#include "quests/helpers/QuestNpcHelper.h"
#include "quests/helpers/QuestPlayerHelper.h"
#include "quests/helpers/QuestPoliceHelper.h"
#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/helpers/QuestScoreHelper.h"
#include "quests/helpers/QuestStopwatchHelper.h"
#include "quests/helpers/QuestTimerHelper.h"
#include "quests/helpers/QuestVehicleHelper.h"
#include "quests/helpers/QuestZoneHelper.h"

namespace Vontra::Zan::Mission::QuestManager {

/// All that help the quests of a mission.
struct QuestHelpers {
    AreaCleaner areaCleaner;
    QuestNpcHelper npc;
    QuestVehicleHelper vehicle;
    QuestCustomPrefabHelper customPrefab;
    QuestPlayerHelper player;
    QuestPoliceHelper police;
    QuestScoreHelper score;
    QuestTimerHelper timer;
    QuestZoneHelper zone;
    QuestAdsHelper ads;
    QuestBossHelper boss;
    QuestStopwatchHelper stopwatch;
    QuestAddObjectToManagerHelper addObjectToManager;
    QuestFailTasksHelper failTasks;

    /// In the order in which they hear of things.
    std::vector<Helper*> All() {
        return {&npc,  &vehicle,   &customPrefab,       &player,   &police, &score, &timer, &zone, &ads,
                &boss, &stopwatch, &addObjectToManager, &failTasks};
    }
    void EnterIn(QuestReferencesContainer& references) {
        references.SpawnCleaner = &areaCleaner;
        references.NpcHelper = &npc;
        references.VehicleHelper = &vehicle;
        references.CustomPrefabHelper = &customPrefab;
        references.PlayerHelper = &player;
        references.PoliceHelper = &police;
        references.ScoreHelper = &score;
        references.TimerHelper = &timer;
        references.ZoneHelper = &zone;
        references.AdsHelper = &ads;
        references.BossHelper = &boss;
        references.StopwatchHelper = &stopwatch;
        references.AddObjectToManagerHelper = &addObjectToManager;
        references.FailTasksHelper = &failTasks;
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager
