#pragma once

#include "world/city/CityPlan.h"
#include "world/roads/RoadPoint.h"

namespace Vontra::Zan::Mission::City {

/// The ways of traffic, lane by lane, and after them the places where cars park. A lane's last point before a crossing
/// lies at its stop line.
std::vector<RoadPoint> CarRoads(const CityPlan& plan);
/// The ways of people on foot: pavements, zebras, alleys, stairs, piers.
std::vector<RoadPoint> WalkerRoads(const CityPlan& plan);
/// The middles of all streets with traffic, linked both ways.
std::vector<RoadPoint> MiddleRoads(const CityPlan& plan);

/// One street that leads into a crossing.
struct Approach {
    Vec3 stopLine;          ///< the middle of the lanes that lead in
    Vec3 forward;           ///< into the crossing
    float lanesWidth = 0;   ///< m
    Vec3 walkFrom, walkTo;  ///< middle of its zebra, from kerb to kerb
    float walkDepth = 0;    ///< m
    Vec3 post;              ///< where its signal stands, on the pavement
};
struct Crossing {
    Vec3 center;
    bool hasLights = false;
    std::vector<Approach> approaches;  ///< clockwise
};
/// Where at least three streets with traffic meet.
std::vector<Crossing> CrossingsOf(const CityPlan& plan);

}  // namespace Vontra::Zan::Mission::City
