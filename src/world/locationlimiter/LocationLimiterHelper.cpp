#include "world/locationlimiter/LocationLimiterHelper.h"

#include <algorithm>

#include "engine/objects/Scene.h"
#include "engine/objects/Search.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::LocationLimiter {

// m: from below the sea to where no jetpack comes
static constexpr float Lowest = -50, Highest = 2500;

static Bounds Above(Vec2 low, Vec2 high) { return Bounds::Between(OnGround(low, Lowest), OnGround(high, Highest)); }

LocationAreaStuff& LocationLimiterHelper::AreaOf(const std::string& scene,
                                                 std::vector<LocationAreaStuff>& areas) const {
    const auto known = std::ranges::find(areas, scene, &LocationAreaStuff::SubLocationSceneName);
    if (known != areas.end()) return *known;
    LocationAreaStuff area{scene};
    if (Object* const copy = Owner().Find(scene)) {
        area.FarLods.emplace_back(copy);
        for (Collider* each : ComponentsBelow<Collider>(*copy, Inactive::Included))
            area.LodsColliders.emplace_back(each);
    }
    return areas.emplace_back(std::move(area));
}

std::vector<LocationAreaStuff> LocationLimiterHelper::GetLocationsStuffs() {
    std::vector<LocationAreaStuff> areas;
    const Vec2 reach(plan->reach, plan->reach);
    for (const auto& [name, quarter] : plan->quarters) {
        if (quarter.scene == Owner().GetScene().Name()) continue;
        LocationAreaStuff& area = AreaOf(quarter.scene, areas);
        for (const PlanBox& box : quarter.boxes) {
            area.Ground.push_back(Above(box.low, box.high));
            area.LocationBounds.push_back(Above(box.low - reach, box.high + reach));
            AddWalls(box, area);
        }
    }
    return areas;
}

void LocationLimiterHelper::AddWalls(const PlanBox& box, LocationAreaStuff& area) {
    const Vec2 low = box.low, high = box.high;
    constexpr float Thickness = 1;  // m
    for (const Bounds& side : {Above(low, {high.x, low.y + Thickness}), Above({low.x, high.y - Thickness}, high),
                               Above(low, {low.x + Thickness, high.y}), Above({high.x - Thickness, low.y}, high)}) {
        Object& wall = Owner().GetScene().Create("Limiter", &Owner());
        wall.SetActive(false);
        wall.SetLayer(LayerMask::Invisible);
        wall.Pose().SetPosition(side.center);
        wall.Add<BoxCollider>().SetSize(side.half * 2);
        area.Limiters.emplace_back(&wall.Add<LocationLimiter>());
    }
}

}  // namespace Vontra::Zan::Mission::LocationLimiter
