#pragma once

#include "player/manager/IPlayerManager.h"
#include "quests/tasks/Marker.h"
#include "world/gps/IGpsManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {
class QuestVehicleHelper;
}

namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// Where the player has to go: a marker stands there, and the map and a mark on the screen lead him to it.
class Destination {
public:
    void Show(const Template& marker, Vec3 newPlace, Quat rotation, Vec3 markerOffset = {});
    void Update();  ///< each frame
    /// He has to come in his vehicle: until he sits in it, the mark is there.
    void Update(const Helpers::QuestVehicleHelper& vehicles);
    void Hide();

    Vec3 Place() const { return place; }
    bool IsPlayerWithin(float radius) const;  ///< m

private:
    Inject<IGpsManager> gpsManager;
    Inject<IPlayerManager> playerManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Marker marker;
    Vec3 place;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks

namespace Vontra {
using namespace Zan::Mission::QuestManager::Tasks;
}
