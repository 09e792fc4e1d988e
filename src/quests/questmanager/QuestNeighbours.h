#pragma once

#include "core/container/Inject.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "market/mechanics/IMechanicsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What quests ask of the game.
struct QuestNeighbours {
    Inject<ILoadAssetManager> loadAssetManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IStorageManager> storageManager;
    Inject<ITimeManager> timeManager;
    Inject<IAreaManager> areaManager;
};

}  // namespace Vontra::Zan::Mission::QuestManager
