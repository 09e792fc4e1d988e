#include <doctest/doctest.h>

#include <cmath>
#include <map>

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/Streets.h"
#include "tests/traffic/WhyItStands.h"
#include "world/city/CityRoads.h"

using namespace Vontra;

// TRAFFIC_MINUTES=60 watches the whole city: he is carried from crossing to crossing. TRAFFIC_FROM=7 begins at another
// one, and all comes differently.
TEST_CASE_FIXTURE(StreetsWithWalkers,
                  "cars drive through the streets, wait for each other and for red, and none gets stuck or lost") {
    const char* const minutes = std::getenv("TRAFFIC_MINUTES");
    const auto crossings =
        Zan::Mission::City::CrossingsOf(*world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan"));
    const double end = world.GetTime().Now() + (minutes ? std::atof(minutes) * 60 : 100);
    constexpr float Interval = 1, TwoCycles = 140, Noteworthy = 80, Stay = 160;  // s
    const LayerMask ground{0, 1}, walls{0, 3}, redLights{12};
    std::map<int, Watched> known;
    int moves = 0, waits = 0;
    double next = world.GetTime().Now() + (minutes ? 0 : Stay);
    const char* const first = std::getenv("TRAFFIC_FROM");
    for (size_t crossing = first ? std::atoi(first) : 0; world.GetTime().Now() < end;) {
        Run(Interval);
        const Queries& physics = world.Get<Physics>();
        for (const auto* const car : Cars()) {
            const Vec3 place = car->GetPosition();
            const Quat rotation = car->GetRotation();
            CAPTURE(world.GetTime().Now());
            CAPTURE(car->ID());
            CAPTURE(place.x);
            CAPTURE(place.z);
            Watched& watched = known.try_emplace(car->ID(), Watched{place}).first->second;
            const bool drives = Distance(watched.place, place) > 0.2f;
            watched.stands = drives ? 0 : watched.stands + Interval;
            watched.place = place;
            CHECK(car->GetRootGameObject().Pose().Up().y > 0.9f);
            const auto below = physics.Raycast({place + Vec3::Up(), -Vec3::Up()}, 3, ground);
            if (below) CHECK(std::fabs(below->distance - 1) < 0.35f);
            CHECK_FALSE(physics.TouchesAny(Box{place + Vec3::Up() * 1.1f, {0.6f, 0.3f, 1.5f}, rotation},
                                           {walls, Triggers::Ignored}));
            if (!HasDriver(car->ID())) continue;
            if (watched.stands == TwoCycles) FAIL_CHECK(WhyItStands(*car, traffic));
            if (minutes && watched.stands == Noteworthy) MESSAGE(WhyItStands(*car, traffic));
            CHECK_FALSE(watched.RanRedLight());
            const auto light = physics.Raycast({place + Vec3::Up() * 0.5f, rotation * Vec3::Forward()}, 15, redLights);
            constexpr float Nose = 5;  // m: longer cars may stand on the line already
            const bool isHis = light && light->distance > Nose &&
                               Dot(light->collider->Pose().Forward(), rotation * Vec3::Forward()) > 0.9f;
            watched.seesRed = isHis && watched.redLight.Is(light->collider) ? watched.seesRed + Interval : Interval;
            watched.redLight = isHis ? light->collider : nullptr;
            (drives ? moves : waits) += 1;
        }
        if (world.GetTime().Now() < next) continue;
        next += Stay;
        while (!crossings[++crossing % crossings.size()].hasLights) {
        }
        WatchFromAbove(world, crossings[crossing % crossings.size()].center);
        known.clear();
    }
    CHECK(moves > 500);
    CHECK(waits > 50);
    CHECK(moves > waits);
}
