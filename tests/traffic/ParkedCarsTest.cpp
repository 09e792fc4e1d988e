#include <doctest/doctest.h>

#include <algorithm>

#include "tests/traffic/Lookout.h"
#include "tests/traffic/Streets.h"
#include "vehicles/car/CarInfo.h"
#include "world/city/CityPlan.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Streets, "what has a place of its own in the city stands there whenever he comes by") {
    const auto plan = world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan");
    for (const auto& [name, spots] : plan->vehicles) {
        for (const auto& spot : spots) {
            const Vec3 place(spot.at.x, spot.height, spot.at.y);
            WatchFromAbove(world, place);
            Run(0.5f);
            const bool isThere = std::ranges::any_of(traffic.GetShownCars(), [&](const auto& car) {
                return car.info->GetName() == name && Distance(car.presenter->GetPosition().Flat(), place.Flat()) < 2;
            });
            CAPTURE(name);
            CAPTURE(place.x);
            CAPTURE(place.z);
            CHECK(isThere);
        }
    }
}
