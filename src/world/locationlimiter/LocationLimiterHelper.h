#pragma once

#include "world/city/CityPlan.h"
#include "world/locationlimiter/LocationAreaStuff.h"

namespace Vontra::Zan::Mission::LocationLimiter {

/// In a location: the parts of its city that have scenes of their own. The plain copy of such a part is the child of
/// its scene's name.
class LocationLimiterHelper final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);

public:
    /// The walls round them are made by this.
    std::vector<LocationAreaStuff> GetLocationsStuffs();

private:
    LocationAreaStuff& AreaOf(const std::string& scene, std::vector<LocationAreaStuff>& areas) const;
    void AddWalls(const PlanBox& box, LocationAreaStuff& area);
};

}  // namespace Vontra::Zan::Mission::LocationLimiter

namespace Vontra {
using Zan::Mission::LocationLimiter::LocationLimiterHelper;
}
