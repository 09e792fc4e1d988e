#pragma once

#include <map>
#include <string>
#include <vector>

#include "combat/camera/IGameCamera.h"
#include "core/container/Inject.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Random.h"
#include "npc/police/CopSpawnSetInfo.h"
#include "world/map/IMapMarks.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::SmartCars {
class ISmartCarManager;
}

namespace Vontra::Zan::Mission::Police {

/// Police cars where the player can't see them: marks on the map that follow the roads, and become cars where the city
/// wakes up.
class GhostCops {
public:
    GhostCops();
    /// The roads have come.
    void Start();
    void Clear() { ghostPoliceCars.clear(); }
    /// `mayPursue`: another one may come after the player.
    void Process(const CopSpawnSetInfo& set, bool mayPursue, double now, float delta, Random& random);

    /// On the map: how far each of them sees.
    void DrawCircles(float radius, const Color& color) const;

private:
    struct GhostPoliceCar {
        int ID;
        std::string CarName;
        std::vector<std::string> NpcNames;
        Vec3 Pos;
        Quat Rot;
        const RoadSystem::RoadPoint* NextRoadPoint;  ///< null: its way has ended
    };

    void Create(const CopSpawnSetInfo& set, Random& random);
    const RoadSystem::RoadPoint* FindPlace(Random& random) const;
    void Move(GhostPoliceCar& car, float delta, Random& random) const;

    Inject<ISectorManager> sectorManager;
    Inject<RoadSystem::IRoadManager> roadManager;
    Inject<SmartCars::ISmartCarManager> smartCarManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<Map::IMapMarks> mapMarks;
    Inject<IGameCamera> gameCamera;

    std::map<int, std::vector<const RoadSystem::RoadPoint*>> sectorsToSpawnGhostPoints;
    std::vector<GhostPoliceCar> ghostPoliceCars;
    double nextSpawnGhostCopsTime = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Police
