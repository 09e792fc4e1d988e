#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "services/loadscene/ScenesDatabase.h"
#include "world/city/CityRoads.h"
#include "world/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::RoadSystem {

/// Makes the ways out of the plan of the city that the mission takes place in.
class RoadManager final : public Component, public virtual IRoadManager, public virtual IPostResolved {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    std::string FIELD(location, "", "LocationSceneNames");  // that the plan is of; in others there are no ways
    Asset<Global::LoadScene::ScenesDatabase> FIELD(scenesDatabase);

    std::vector<RoadPoint> carMap, pedestrianMap;

    /// The location comes later, but which one it will be stands written.
    void PostResolved() override {
        if (!plan) return;
        const std::string& mode = scenesDatabase->GetGameModeForMissionScene(Owner().GetScene().Name());
        if (scenesDatabase->GetScenesForGameMode(mode).LocationScene != location) return;
        carMap = CarRoads(*plan);
        pedestrianMap = WalkerRoads(*plan);
    }

    const std::vector<RoadPoint>& PointsOf(RoadMapType t) const {
        return t == RoadMapType::CAR ? carMap : pedestrianMap;
    }
    const RoadPoint& GetRoadPoint(int index, RoadMapType t) const override {
        return PointsOf(t).at(static_cast<size_t>(index));
    }
    int GetCountRoadPoints(RoadMapType t) const override { return static_cast<int>(PointsOf(t).size()); }
};

}  // namespace Vontra::Zan::Mission::RoadSystem
