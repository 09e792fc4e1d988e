#include <doctest/doctest.h>

#include <filesystem>
#include <set>

#include "engine/data/Files.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "world/city/CityRoads.h"

using namespace Vontra;

namespace {

/// All of the city at once, as solid as it is for the player.
struct SolidCity {
    struct Data : engine::Files {
        Data() : Files(GAME_DATA) {
            for (const auto& pack : std::filesystem::directory_iterator(GAME_DATA "/packs"))
                Mount(pack.path().string());
        }
    };

    const Data files;
    engine::World world{files};
    const Asset<CityPlan> plan = world.GetAssets().Get<CityPlan>("Plan");
    Physics& physics;
    const LayerMask ground{0, 1}, obstacles{0, 1, 3};  // World, Ground; and Prop

    SolidCity() : physics(AddSystems()) {
        world.GetScenes().LoadNow("MainLocation", LoadMode::Single);
        std::set<std::string> scenes;
        for (const auto& [name, quarter] : plan->quarters) scenes.insert(quarter.scene);
        scenes.erase("MainLocation");
        for (const std::string& scene : scenes) {
            world.GetScenes().Active().Find("SubLocations/" + scene)->SetActive(false);  // its plain copy
            world.GetScenes().LoadNow(scene, LoadMode::Additive);
        }
    }
    Physics& AddSystems() {
        world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
        return world.AddSystem<Physics>();
    }
};

}  // namespace

TEST_CASE("nobody falls through the city, and cars and walkers have room on their ways") {
    SolidCity city;
    int holes = 0;
    constexpr float step = 1.3f;  // m
    for (float x = -498; x < 498; x += step) {
        for (float z = -498; z < 498; z += step) {
            if (city.physics.Raycast({{x, 200, z}, -Vec3::Up()}, 250, city.ground)) continue;
            if (++holes < 20) MESSAGE("a hole at ", x, " ", z);
        }
    }
    CHECK(holes == 0);

    int blocked = 0;
    const std::vector<RoadPoint> roads = CarRoads(*city.plan);
    const auto check = [&](Vec3 place, Quat rotation) {
        const Box car{place + Vec3(0, 1.1f, 0), {0.85f, 0.5f, 1.9f}, rotation};
        for (const Collider* each : city.physics.Overlap(car, {city.obstacles, Triggers::Ignored}, 1)) {
            if (++blocked < 40) MESSAGE(each->Owner().Path(), " stands at ", place.x, " ", place.z);
        }
    };
    for (const RoadPoint& point : roads) {
        check(point.Point, point.Rotation);
        for (const int next : point.LinkedPointIndexes) {
            const Vec3 way = roads[next].Point - point.Point;
            const bool isLane = !point.Parking && !roads[next].Parking &&
                                Dot(point.Rotation * Vec3::Forward(), way.Normalized()) > 0.97f;
            for (float at = 3; isLane && at < way.Length(); at += 3)
                check(point.Point + way.Normalized() * at, point.Rotation);
        }
    }
    CHECK(blocked == 0);

    int narrow = 0;
    const std::vector<RoadPoint> pavements = WalkerRoads(*city.plan);
    for (const RoadPoint& from : pavements) {
        for (const int next : from.LinkedPointIndexes) {
            constexpr float radius = 0.35f, low = 0.8f, high = 1.4f;  // m; he steps over what is lower
            const Vec3 way = pavements[next].Point - from.Point;
            const Capsule person{from.Point + Vec3::Up() * low, from.Point + Vec3::Up() * high, radius};
            const auto hit =
                city.physics.Cast(person, way.Normalized(), way.Length(), {city.obstacles, Triggers::Ignored});
            if (hit && ++narrow < 40) {
                MESSAGE(hit->collider->Owner().Path(), " stands in the way of walkers at ", hit->point.x, " ",
                        hit->point.z);
            }
        }
    }
    CHECK(narrow == 0);
}
