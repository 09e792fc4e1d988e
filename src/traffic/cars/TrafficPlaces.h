#pragma once

#include <map>

#include "combat/camera/IGameCamera.h"
#include "core/chance/Ranged.h"
#include "core/container/Inject.h"
#include "engine/physics/Queries.h"
#include "player/manager/IPlayerManager.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// Where cars may appear, and when.
struct TrafficPlaceRules {
    float FIELD(checkSpawnCollisionRadius, 5, "m");
    LayerMask FIELD(checkSpawnLayer);                        ///< what has to be away from there
    RangedFloat FIELD(spawnCarRange, {30, 150}, "m");        ///< from the player, of those that drive
    float FIELD(minDistanceBetweenCarSpawn, 15, "m");        ///< from all other cars
    float FIELD(minDistanceBetweenParkingCarSpawn, 3, "m");  ///< the same for those that park
    LayerMask FIELD(solidLayers);                            ///< carries them
};

/// The lanes and parking places of the city, by sector.
class TrafficPlaces {
public:
    enum Kind { Moving, Parking, All };
    using Points = std::vector<const RoadPoint*>;

    void Read();
    const Points& In(int sector, Kind kind) const;
    /// One where no sector of the list is; null without any.
    const RoadPoint* OutsideOf(const std::vector<int>& sectors, Random& random) const;

    /// Where a car that stands there can drive on to; null when it stands on no lane.
    const RoadPoint* LaneAhead(Vec3 place, Vec3 forward) const;

    /// Whoever stands there is in the way of others.
    bool IsOnLane(Vec3 place) const;

    /// All but the other cars.
    bool IsFree(const RoadPoint& point, const TrafficPlaceRules& rules) const;
    /// The surface there: car parks lie as high as pavements. The point itself while nothing is loaded.
    Vec3 OnGround(Vec3 point, LayerMask solidLayers) const;
    /// By the player, as more than a dot.
    bool IsSeen(Vec3 place) const;

private:
    Inject<Queries> queries;
    Inject<IRoadManager> roadManager;
    Inject<ISectorManager> sectorManager;
    Inject<IPlayerManager> playerManager;
    Inject<IGameCamera> gameCamera;

    std::map<int, Points> bySector[3];
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
