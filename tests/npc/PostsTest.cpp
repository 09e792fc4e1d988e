#include <doctest/doctest.h>

#include <algorithm>

#include "engine/objects/Object.h"
#include "npc/NPCTarget.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "tests/player/Mission.h"
#include "tests/traffic/Lookout.h"
#include "world/city/CityPlan.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Mission, "who has a place of his own in the city stands there when the player comes") {
    const auto plan = world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan");
    for (const auto& [name, spots] : plan->people) {
        const Vec3 place(spots.front().at.x, spots.front().height, spots.front().at.y);
        WatchFromAbove(world, place);
        Run(5);
        std::vector<NPCTarget> people;
        Bean<IPedestrianManager>().FillNPCTargetsList(people);
        CAPTURE(name);
        CHECK(std::ranges::any_of(people, [&](const NPCTarget& each) {
            return each.Transform && Distance(each.Transform->Pose().Position().Flat(), place.Flat()) < 0.5f;
        }));
    }
}
