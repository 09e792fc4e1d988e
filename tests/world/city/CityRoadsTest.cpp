#include <doctest/doctest.h>

#include <algorithm>
#include <cmath>

#include "engine/data/Files.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"
#include "world/city/CityRoads.h"
#include "world/city/StreetNet.h"
#include "world/city/scenery/BlockProps.h"

using namespace Vontra;

namespace {

struct City {
    const engine::Files files{GAME_DATA};
    engine::Assets assets{files};
    const Asset<CityPlan> plan = assets.Get<CityPlan>("Plan");
};

/// How many can be reached from one of them, along the links or against them.
std::vector<bool> ReachedFrom(int start, const std::vector<RoadPoint>& points, bool backwards) {
    std::vector<std::vector<int>> links(points.size());
    for (size_t i = 0; i < points.size(); ++i) {
        for (const int to : points[i].LinkedPointIndexes) {
            backwards ? links[to].push_back(static_cast<int>(i)) : links[i].push_back(to);
        }
    }
    std::vector<bool> reached(points.size());
    std::vector<int> open{start};
    while (!open.empty()) {
        const int point = open.back();
        open.pop_back();
        if (reached[point]) continue;
        reached[point] = true;
        open.insert(open.end(), links[point].begin(), links[point].end());
    }
    return reached;
}

void CheckThatAllReachAll(const std::vector<RoadPoint>& points) {
    const std::vector<bool> there = ReachedFrom(0, points, false), back = ReachedFrom(0, points, true);
    for (size_t i = 0; i < points.size(); ++i) {
        const RoadPoint& point = points[i];
        CAPTURE(point.Point.x);
        CAPTURE(point.Point.z);
        CHECK(std::max(std::fabs(point.Point.x), std::fabs(point.Point.z)) < 499);
        if (!point.Parking && !point.IsGuard) CHECK((there[i] && back[i]));
        for (const int to : point.LinkedPointIndexes) {
            CAPTURE(points[to].Point.x);
            CAPTURE(points[to].Point.z);
            CHECK(Distance(point.Point, points[to].Point) < 60);
        }
    }
}

}  // namespace

TEST_CASE("gangs leave whoever drives by their camps alone") {
    const City city;
    for (const CityStreet& street : StreetNet(*city.plan).streets) {
        if (!street.kind.HasTraffic()) continue;
        CAPTURE(street.name);
        for (const auto& [name, camp] : city.plan->camps) {
            CAPTURE(name);
            const PlanBox defended = PlanBox{camp.at, camp.at}.Wider(camp.radius);
            float inside = 0;  // m
            for (float at = 0; at < street.Length(); ++at) {
                for (const float side : {-street.HalfWidth(), street.HalfWidth()}) {
                    const Vec3 kerb = street.At(at, side);
                    inside += defended.Contains({kerb.x, kerb.z});
                }
            }
            CHECK(inside == 0);
        }
    }
}

TEST_CASE("each street of the city can be reached from every other one, by car and on foot") {
    const City city;
    std::vector<RoadPoint> cars = CarRoads(*city.plan), walkers = WalkerRoads(*city.plan),
                           middle = MiddleRoads(*city.plan);
    for (RoadPoint& point : middle) point.Parking = false;
    MESSAGE(cars.size(), " points for cars, ", walkers.size(), " for people, ", middle.size(), " for ways on the map");
    CheckThatAllReachAll(cars);
    CheckThatAllReachAll(walkers);
    CheckThatAllReachAll(middle);
    CHECK(std::ranges::count_if(cars, &RoadPoint::Parking) > 500);
}

TEST_CASE("people cross the ring and other through roads only where lights stop the cars") {
    const City city;
    const std::vector<RoadPoint> walkers = WalkerRoads(*city.plan);
    int crossed = 0;
    for (const CityStreet& street : StreetNet(*city.plan).streets) {
        if (!street.IsThroughRoad()) continue;
        CAPTURE(street.name);
        const auto asideOf = [&](Vec3 place) {
            const float at = street.DistanceOf(place);
            const bool isBeside =
                at > 1 && at < street.Length() - 1 && street.AwayFrom(place) < street.WholeWidth() / 2;
            return isBeside ? Dot(place - street.At(at), street.At(at, 1) - street.At(at)) : 0;
        };
        for (const RoadPoint& from : walkers) {
            const float aside = asideOf(from.Point);
            for (const int to : from.LinkedPointIndexes) {
                if (aside * asideOf(walkers[to].Point) >= 0) continue;
                ++crossed;
                CAPTURE(from.Point.x);
                CAPTURE(from.Point.z);
                CHECK(std::ranges::any_of(city.plan->lights,
                                          [&](Vec2 light) { return Distance(light, FromAbove(from.Point)) < 30; }));
            }
        }
    }
    CHECK(crossed > 0);
}

TEST_CASE("people cross squares and parks, and stop at the stalls") {
    const City city;
    const std::vector<RoadPoint> walkers = WalkerRoads(*city.plan);
    int stalls = 0;
    for (const CityBlock& block : city.plan->Layout().blocks) {
        if (block.kind != BlockKind::square) continue;
        for (const CityProp& thing : StallsIn(block, city.plan->Layout())) {
            if (!city.plan->sights.Find(thing.model)) continue;
            ++stalls;
            CAPTURE(thing.at.x);
            CAPTURE(thing.at.z);
            CHECK(std::ranges::any_of(walkers, [&](const RoadPoint& point) {
                return !point.IsGuard && point.LinkedPointIndexes.size() == 1 && Distance(point.Point, thing.at) < 2;
            }));
        }
    }
    CHECK(stalls > 20);
    for (const char* const name : {"Clock Square", "Night Market", "Orange Park"}) {
        const Vec2 middle = city.plan->blocks.Find(name)->at;
        CAPTURE(name);
        CHECK(std::ranges::any_of(walkers, [&](const RoadPoint& point) {
            return point.LinkedPointIndexes.size() > 2 && Distance(FromAbove(point.Point), middle) < 15;
        }));
    }
}

TEST_CASE("each crossing with lights stops all who drive in") {
    const City city;
    const std::vector<Crossing> crossings = CrossingsOf(*city.plan);
    const auto withLights = std::ranges::count_if(crossings, &Crossing::hasLights);
    CHECK(withLights == static_cast<long>(city.plan->lights.size()));
    const std::vector<RoadPoint> cars = CarRoads(*city.plan);
    for (const Crossing& crossing : crossings) {
        CAPTURE(crossing.center.x);
        CAPTURE(crossing.center.z);
        CHECK(crossing.approaches.size() > 2);
        for (const Approach& approach : crossing.approaches) {
            if (approach.lanesWidth == 0) continue;
            CAPTURE(approach.stopLine.x);
            CAPTURE(approach.stopLine.z);
            CHECK(Dot(crossing.center - approach.stopLine, approach.forward) > 5);
            const auto waitsThere = [&](const RoadPoint& point) {
                return Distance(point.Point, approach.stopLine) < approach.lanesWidth / 2 &&
                       Dot(point.Rotation * Vec3::Forward(), approach.forward) > 0.9f;
            };
            CHECK(std::ranges::any_of(cars, waitsThere));
        }
    }
}

TEST_CASE("nobody's way leads over a jump pad, and no camp lies round one") {
    const City city;
    const std::vector<RoadPoint> points = WalkerRoads(*city.plan);
    const engine::Value things = city.files.Read("templates/Place/CityThings.json5");
    int pads = 0;
    for (const engine::Value& thing : *things.Find("children")->AsList()) {
        if (!thing.Find("SimpleJumper")) continue;
        ++pads;
        const engine::Value::List& place = *thing.Find("position")->AsList();
        const auto number = [&](size_t i) { return static_cast<float>(place[i].Number()); };
        const Vec3 pad(number(0), number(1), number(2));
        CAPTURE(pad.x);
        CAPTURE(pad.z);
        float nearest = 1000;
        for (const RoadPoint& from : points) {
            for (const int to : from.LinkedPointIndexes) {
                const Vec3 way = points[to].Point - from.Point;
                const float share = Clamp(Dot(pad - from.Point, way) / way.SquaredLength(), 0.0f, 1.0f);
                nearest = std::min(nearest, Distance(pad, from.Point + way * share));
            }
        }
        CHECK(nearest > 2);
        for (const auto& [name, camp] : city.plan->camps) CHECK(Distance(camp.at, Vec2(pad.x, pad.z)) > 11);
    }
    CHECK(pads > 0);
}
