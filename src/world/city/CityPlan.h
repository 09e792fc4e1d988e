#pragma once

#include <memory>

#include "core/Names.h"
#include "engine/data/Assets.h"
#include "engine/data/ByName.h"
#include "engine/data/Enum.h"
#include "engine/math/Vec3.h"
#include "engine/render/scenery/StreetLook.h"

namespace Vontra::Zan::Mission::City {

/// A point of a street's middle; in data [x, z] or [x, z, height].
struct PathPoint {
    float x = 0, z = 0, height = 0;
};
/// In data [x, z, heading] or [x, z, heading, height].
struct PlanSpot {
    Vec2 at;
    float heading = 0;  ///< degrees, 0 is north, 90 east
    float height = 0;   ///< m
};
/// The middle of its front, and where that looks; in data [x, z, heading, width, depth, height].
struct PlanHouse {
    Vec2 at;
    float heading = 0, width = 0, depth = 0;
    float height = 0;  ///< m, of landmarks and houses; of a building of the game it is that of the ground below it
};
/// In data [x, z, radius].
struct PlanCircle {
    Vec2 at;
    float radius = 0;
};
/// In data [from x, from z, to x, to z].
struct PlanBox {
    Vec2 low, high;

    bool Overlaps(const PlanBox& other) const {
        return low.x < other.high.x && high.x > other.low.x && low.y < other.high.y && high.y > other.low.y;
    }
    PlanBox Wider(float by) const { return {low - Vec2(by, by), high + Vec2(by, by)}; }
    bool Contains(Vec2 p) const { return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y; }
    Vec2 Middle() const { return (low + high) / 2; }
};

ENUM(StreetType, avenue, main, street, lane, road, tunnel, alley, walk, steps, track, drain, quay, pier, runway, line)

struct StreetKind {
    float FIELD(width, 10, "m, between the kerbs");
    float FIELD(pavement, 0, "m, on each side");
    int FIELD(lanes, 0, "each way");
    int FIELD(parking, 0, "sides");
    float FIELD(speed, 0, "m/s");  ///< of the traffic; 0: there is none
    bool FIELD(above);             ///< on pillars over streets and blocks

    bool HasTraffic() const { return speed > 0; }
};

struct StreetRecord {
    StreetType FIELD(kind, StreetType::street);
    std::vector<PathPoint> FIELD(path);
    bool FIELD(oneWay);   ///< from its first point to its last
    bool FIELD(through);  ///< like a road: people cross it only where lights stop its cars
    std::string FIELD(tree);
    std::vector<std::string> FIELD(furniture);
};

ENUM(BlockKind, houses, towers, villas, sheds, square, yard, stacks, deck, park, wood, sand, rocks)

/// A part of the city with a look and a life of its own.
struct Quarter {
    std::string FIELD(title, "", "Text");      ///< on the map; empty: that of another one stands for all of the area
    std::string FIELD(scene);                  ///< that it is part of
    std::string FIELD(area, "None", "Areas");  ///< the district that it is to all who ask
    std::vector<PlanBox> FIELD(boxes);
    BlockKind FIELD(kind, BlockKind::houses);  ///< of blocks that don't say otherwise
    std::vector<int> FIELD(storeys);           ///< the fewest and the most
    float FIELD(depth, 16, "m, of its houses");
    float FIELD(ground, 0, "m");  ///< height of what is open
    Asset<StreetLook> FIELD(look);
    std::string FIELD(sound, "", "SoundTypes");
    std::string FIELD(tree, "tree");
    PlanSpot FIELD(view);                               ///< where it looks best
    std::vector<std::string> FIELD(guards, {}, "NPC");  ///< of the gang that has taken all posts
};

/// What stands in a block that isn't like its quarter.
struct BlockRecord {
    Vec2 FIELD(at);  ///< a point inside it
    BlockKind FIELD(kind, BlockKind::houses);
    std::vector<int> FIELD(storeys);
    float FIELD(height, 0, "m, of a deck");
    std::vector<std::string> FIELD(stalls, {}, "Model");  ///< they stand in rows round its point
};

/// Where somebody sits, sells or waits beside a thing of the street, seen from that thing.
struct PostRecord {
    Vec2 FIELD(at);
    float FIELD(turn, 0, "degrees");
    std::vector<std::string> FIELD(who, {}, "NPC");
};

ENUM(StreetSide, kerb, across, houseLine, behind)

/// How a thing stands that doesn't stand as others do.
struct Habit {
    StreetSide FIELD(where, StreetSide::kerb);  ///< along a street
    float FIELD(height, 0, "m");                ///< above a street
    bool FIELD(hangs);                          ///< across a street, from houses on both sides
    float FIELD(fromCars, 0, "m");              ///< more than others have between them and the kerb
    bool FIELD(closes);                         ///< a street: it looks along it
    float FIELD(room, 7, "m, that stays free of plants round it");
    float FIELD(reach, 0, "m, that it covers round its place: so far it stays away from roads");
    Vec2 FIELD(size, {}, "m, of what is so large that it must not stand in houses or others of its kind");
};

struct Shape {
    float FIELD(height, 0, "m");
    std::vector<Vec2> FIELD(shape);
};

struct CityLayout;

/// The city as it is written down: data/city/Plan.json5. All else follows from it: see CityLayout and CityRoads.
struct CityPlan {
    DECLARE_ASSET("city")
    static constexpr float BayWidth = 3, BayLength = 5.2f;  // m, of the places in car parks
    static constexpr float Forecourt = 10;                  // m, free before a building of the game

    float FIELD(size, 1000, "m, of a square round the origin");
    float FIELD(reach, 150, "m, between him and a scene that is to be there");
    ByName<StreetKind> FIELD(streetKinds);
    ByName<StreetRecord> FIELD(streets);
    std::vector<Vec2> FIELD(lights);  ///< crossings that have them
    ByName<Quarter> FIELD(quarters);
    ByName<BlockRecord> FIELD(blocks);
    ByName<Habit> FIELD(habits);                   ///< of things, by their models
    ByName<std::vector<PostRecord>> FIELD(posts);  ///< by the models of what stands along the streets
    ByName<std::vector<Vec2>> FIELD(sights);  ///< from where passers-by look at what stands on squares, by its model
    ByName<std::vector<PlanSpot>> FIELD(people);  ///< who stands nowhere else, by his key
    ByName<std::vector<PlanSpot>> FIELD(things);  ///< what stands nowhere else, by its model
    ByName<Shape> FIELD(water);
    ByName<Shape> FIELD(rock);

    ByName<PlanHouse> FIELD(landmarks);
    ByName<PlanHouse> FIELD(houses);
    ByName<PlanSpot> FIELD(places);  ///< where he wakes up
    ByName<PlanHouse> FIELD(buildings);
    ByName<PlanSpot> FIELD(metro);
    ByName<PlanCircle> FIELD(camps);
    ByName<PlanCircle> FIELD(arenas);
    ByName<PlanSpot> FIELD(secrets);
    ByName<std::vector<Vec2>> FIELD(quests);  ///< where they begin, by district
    std::vector<PlanSpot> FIELD(treadmills);
    std::vector<PlanSpot> FIELD(cashMachines);
    ByName<std::vector<PlanSpot>> FIELD(vehicles);         ///< that always stand there
    ByName<std::vector<PlanSpot>> FIELD(specialVehicles);  ///< the same, for those that fly or have tracks
    std::vector<PlanBox> FIELD(parking);                   ///< car parks

    const StreetKind& KindOf(const StreetRecord& street) const;
    const Quarter* QuarterAt(Vec2 at) const;  ///< null outside of the city
    const Habit& HabitOf(std::string_view model) const;
    /// Where somebody drives out of a building.
    bool IsBeforeBuilding(Vec2 at) const;
    /// Worked out when it is first asked for.
    const CityLayout& Layout() const;

private:
    mutable std::shared_ptr<const CityLayout> layout;
};

inline Vec3 OnGround(Vec2 at, float height = 0) { return {at.x, height, at.y}; }
inline Vec2 FromAbove(Vec3 at) { return {at.x, at.z}; }
/// Of a heading in degrees.
Vec3 DirectionOf(float heading);

}  // namespace Vontra::Zan::Mission::City

namespace engine {
DECLARE_TYPE_READ(Vontra::Zan::Mission::City::PathPoint)
DECLARE_TYPE_READ(Vontra::Zan::Mission::City::PlanSpot)
DECLARE_TYPE_READ(Vontra::Zan::Mission::City::PlanHouse)
DECLARE_TYPE_READ(Vontra::Zan::Mission::City::PlanCircle)
DECLARE_TYPE_READ(Vontra::Zan::Mission::City::PlanBox)
}  // namespace engine

namespace Vontra {
using namespace Zan::Mission::City;
}
