#pragma once

#include "progression/buildings/BuildingObject.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Global::Buildings {

/// Where a building stands.
struct BuildingPlace {
    std::string BuildingName;
    Vec3 Position;
    Quat Rotation;
};

/// Puts up the buildings that the plan has in the part of the city that its scene is.
class BuildingHelper final : public Component {
    DECLARE_COMPONENT()
    Asset<Mission::City::CityPlan> FIELD(plan);

public:
    std::vector<BuildingObject*> GetBuildingObjects() const {
        return ComponentsBelow<BuildingObject>(Owner(), Inactive::Included);
    }
    /// Those of the whole city.
    const std::vector<BuildingPlace>& GetBuildingPlaces() const { return places; }

private:
    void OnCreated() override;

    std::vector<BuildingPlace> places;
};

}  // namespace Vontra::Zan::Global::Buildings
