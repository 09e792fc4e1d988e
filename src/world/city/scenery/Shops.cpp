#include "world/city/scenery/Shops.h"

#include <algorithm>

#include "engine/math/Random.h"
#include "engine/render/models/Models.h"
#include "world/city/CityLayout.h"
#include "world/city/CityStreet.h"

namespace Vontra::Zan::Mission::City {

namespace {

ShopFront FrontOf(const std::string& building, const CityPlan& plan) {
    const auto found = std::ranges::find_if(
        plan.shopFronts, [&](const auto& each) { return building.find(each.name) != std::string::npos; });
    return found == plan.shopFronts.end() ? ShopFront() : found->value;
}

}  // namespace

Scenery BuildShops(const CityPlan& plan, const Quarter& quarter, Models& models) {
    Scenery scenery;
    Random chance(9);
    for (const auto& [name, place] : plan.buildings) {
        if (plan.QuarterAt(place.at) != &quarter || place.height < 0) continue;  // below the ground it is but a door
        const ShopFront front = FrontOf(name, plan);
        const CityBlock* const block = plan.Layout().BlockAt(place.at - FromAbove(DirectionOf(place.heading)));
        const bool isOnSand = block && block->IsFlush();
        const Vec3 at = OnGround(place.at, quarter.ground + (isOnSand ? 0 : CityStreet::kerbHeight));
        if (!front.model.empty()) {
            scenery.Add(models.Get(front.model), at, place.heading + 180);
            continue;
        }
        House house = quarter.look->Design(chance, 1, 2);
        house.width = place.width;
        house.depth = place.depth;
        house.neon = front.sign;
        scenery.Add(house.Build(chance), at, place.heading + 180);
    }
    return scenery;
}

}  // namespace Vontra::Zan::Mission::City
