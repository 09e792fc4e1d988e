#include "progression/buildings/BuildingHelper.h"

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "world/city/CityLayout.h"
#include "world/city/CityStreet.h"

namespace Vontra::Zan::Global::Buildings {

DEFINE_COMPONENT(BuildingHelper)

namespace {

/// Its front is open, so its floor is as high as what lies before it.
Vec3 FloorOf(const CityPlan& plan, const PlanHouse& building, const Quarter& quarter) {
    const CityBlock* const block = plan.Layout().BlockAt(building.at - FromAbove(DirectionOf(building.heading)));
    const bool hasKerb = !block || !block->IsFlush();
    return OnGround(building.at, quarter.ground + building.height + (hasKerb ? CityStreet::KerbHeight : 0));
}

}  // namespace

void BuildingHelper::OnCreated() {
    for (const auto& [name, building] : plan->buildings) {
        const Quarter* const quarter = plan->QuarterAt(building.at);
        if (!quarter) continue;
        const BuildingPlace& place = places.emplace_back(
            BuildingPlace{name, FloorOf(*plan, building, *quarter), Quat::Euler(0, building.heading + 180, 0)});
        if (quarter->scene != Owner().GetScene().Name()) continue;
        RunLogged(name + " can't be built", [&] {
            const std::string model = "Building/" + name.substr(name.find('/') + 1);
            GetWorld().GetTemplates().Get(model).Copy(Owner(), place.Position, place.Rotation).SetName(name);
        });
    }
}

}  // namespace Vontra::Zan::Global::Buildings
