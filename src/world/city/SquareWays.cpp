/*
 * Finds straight ways for people on foot over a market or through a park. It gathers obstacles and
 * the places where ways may begin or end, tests pairs of places for a free line, and keeps the
 * direct ones that connect to a pavement. Short ways to things worth a look are added last. Places
 * are told apart by their index, with those on pavements first, and the table of free ways is
 * sized by them, so all places must be known before it is filled.
 */
#include "world/city/SquareWays.h"

#include <algorithm>
#include <array>

#include "engine/math/Quat.h"
#include "engine/math/Scalar.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/BlockMarks.h"

namespace Vontra::Zan::Mission::City {

namespace {

// Good for one Build only, as that adds to the places and sights the constructor prepared.
class SquareWaysBuilder {
public:
    SquareWaysBuilder(const CityBlock& block, const CityLayout& layout, const std::vector<CityProp>& things,
                      const std::vector<Vec2>& pavements)
        : layout(layout),
          block(block),
          taken(ReservedIn(block, layout)),
          paths(PathsIn(block)),
          lawn(block.area.Wider(-2)),
          places(pavements),
          pavementCount(pavements.size()) {
        for (const CityProp& thing : things) Add(thing);
        for (const auto& [model, spots] : layout.plan.things) {
            for (const PlanSpot& spot : spots) Add({model, OnGround(spot.at), spot.heading});
        }
        for (const auto& [name, spots] : layout.plan.vehicles) {
            constexpr float Room = 3.5f;  // m
            for (const PlanSpot& spot : spots)
                obstacles.push_back({{name, OnGround(spot.at), spot.heading}, nullptr, Room});
        }
        for (const StreetPiece& piece : layout.pieces) {
            // People can walk below the level pieces of a raised street, so only its sloping ones
            // block the ground. A footprint takes half sizes: a slope 20 m long and 8 m wide is
            // stored as 10 and 4.
            const bool comesDown = piece.street->kind.above && !piece.IsLevel();  // where nobody gets through below it
            const Vec2 from = FromAbove(piece.street->At(piece.from)), to = FromAbove(piece.street->At(piece.to));
            if (comesDown)
                taken.push_back({(from + to) / 2,
                                 (to - from).Normalized(),
                                 {Distance(from, to) / 2, piece.street->WholeWidth() / 2}});
        }
    }

    /// Those along the pavements are there already.
    std::vector<SquareWay> Build() {
        // Sights go first, because AddCrossings keeps its distance from places that exist already,
        // those in front of sights included.
        for (const Obstacle& each : obstacles) AddSights(each);
        block.kind == BlockKind::park ? AddPaths() : AddCrossings();
        FindFreeWays();
        std::vector<SquareWay> ways;
        for (size_t i = 0; i < places.size(); ++i) {
            // Starting at pavementCount at the earliest leaves out pairs of two pavement places.
            // With 4 of them, place 0 is paired from 4 on, and place 5 from 6 on.
            for (size_t k = std::max(i + 1, pavementCount); k < places.size(); ++k) {
                if (isFree[i][k] && !LeadsPastAnother(i, k)) ways.push_back({places[i], places[k]});
            }
        }
        KeepReached(ways);
        // Added after the search, since their far ends are not among the places. A sight counts
        // only if a kept way touches the place before it; the exact comparison works because both
        // are copies of the same value.
        for (const SquareWay& sight : sights) {
            const auto passes = [&](const SquareWay& way) { return way.from == sight.from || way.to == sight.from; };
            if (std::ranges::any_of(ways, passes)) ways.push_back(sight);
        }
        return ways;
    }

private:
    struct Obstacle {
        CityProp thing;
        // Not owned; null if the thing has nothing to look at.
        const std::vector<Vec2>* sights;
        float room;  // m, from its middle to the ways past it
    };

    void Add(const CityProp& thing) {
        constexpr float Room = 1.7f, Onlooker = 1.1f;  // m
        const auto* const from = layout.plan.sights.Find(thing.model);
        // A thing whose first sight lies 2 m from its middle keeps ways 3.1 m away. A list of
        // sights must not be empty, as its first entry is read.
        obstacles.push_back({thing, from, from ? from->front().Length() + Onlooker : Room});
    }
    /// Off the way, so that those who stand there are in nobody's way.
    void AddSights(const Obstacle& obstacle) {
        constexpr float Aside = 1.6f;  // m
        if (!obstacle.sights) return;
        const Quat facing = Quat::Euler(0, obstacle.thing.heading, 0);
        for (const Vec2 from : *obstacle.sights) {
            const Vec2 away = FromAbove(facing * OnGround(from)), middle = FromAbove(obstacle.thing.at);
            // `at` is where the onlooker stands, `before` is 1.6 m further out, where the way
            // passes.
            const Vec2 at = middle + away, before = at + away.Normalized() * Aside;
            // The thing itself is left out of the test, because the onlooker stands within its
            // room.
            if (!block.area.Contains(before) || !IsFree(before, at, &obstacle)) continue;
            places.push_back(before);
            sights.push_back({before, at, true});
        }
    }

    /// Each has a place in its middle, where others begin.
    void AddPaths() {
        constexpr float Longest = 50;  // m
        for (const ParkPath& path : paths) {
            // An even number of pieces puts one place exactly in the middle. A path of 120 m gives
            // 2 * 2 pieces of 30 m, one of 10 m still gives 2. Counting from 1 leaves out the
            // path's start.
            const int pieces = 2 * std::max(1, RoundToInt(Distance(path.from, path.to) / Longest));
            for (int i = 1; i <= pieces; ++i)
                places.push_back(Lerp(path.from, path.to, static_cast<float>(i) / static_cast<float>(pieces)));
        }
    }
    /// Where there is nothing to see, people only come across.
    void AddCrossings() {
        constexpr float Apart = 15, FromOthers = 9;  // m
        bool isShifted = false;
        // Every other row is shifted by half a step: from a corner at 0, the first row has places
        // at 7.5 and 22.5, the second at 15 and 30. The y of a plan point is the city's z.
        for (float z = block.bounds.low.y + Apart / 2; z < block.bounds.high.y; z += Apart, isShifted = !isShifted) {
            for (float x = block.bounds.low.x + (isShifted ? Apart : Apart / 2); x < block.bounds.high.x; x += Apart) {
                const Vec2 at(x, z);
                const auto isNear = [at](Vec2 place) { return Distance(place, at) < FromOthers; };
                if (block.area.Contains(at) && std::ranges::none_of(places, isNear)) places.push_back(at);
            }
        }
    }

    bool IsFree(Vec2 from, Vec2 to, const Obstacle* own = nullptr) const {
        constexpr float FromWall = 1.2f;  // m
        const ParkPath way{from, to};
        // Things are tested as circles around their middle, reserved ground as rectangles against
        // a strip that reaches 1.2 m to either side of the way.
        const Footprint strip{(from + to) / 2, (to - from).Normalized(), {Distance(from, to) / 2, FromWall}};
        return std::ranges::none_of(obstacles,
                                    [&](const Obstacle& each) {
                                        return &each != own && way.DistanceTo(FromAbove(each.thing.at)) < each.room;
                                    }) &&
               std::ranges::none_of(taken, [&](const Footprint& each) { return each.Overlaps(strip); });
    }
    void FindFreeWays() {
        constexpr float Longest = 50;  // m
        // The table is symmetrical, and its diagonal stays false, so a place never counts as lying
        // between itself and another.
        isFree.assign(places.size(), std::vector<bool>(places.size()));
        for (size_t i = 0; i < places.size(); ++i) {
            for (size_t k = 0; k < i; ++k) {
                const Vec2 from = places[i], to = places[k];
                // The cheap test of the distance comes first and spares the others for far pairs.
                isFree[i][k] = isFree[k][i] = Distance(from, to) < Longest && IsPaved(from, to) && IsFree(from, to);
            }
        }
    }
    /// Nobody walks over a lawn.
    bool IsPaved(Vec2 from, Vec2 to) const {
        const auto isGravel = [&](Vec2 at) {
            // Walkable are the rim that the lawn leaves out, the round place where the first path
            // starts, and the paths themselves. `paths.front()` relies on the check for empty
            // paths below.
            return !lawn.Contains(at) || Distance(at, paths.front().from) < ParkPath::PlaceRadius ||
                   std::ranges::any_of(
                       paths, [at](const ParkPath& path) { return path.DistanceTo(at) < ParkPath::Width / 2; });
        };
        // Three points in between stand for the whole way; its ends aren't tested.
        return paths.empty() || std::ranges::all_of(std::array{0.25f, 0.5f, 0.75f},
                                                    [&](float share) { return isGravel(Lerp(from, to, share)); });
    }
    /// Then two shorter ways lead there.
    bool LeadsPastAnother(size_t from, size_t to) const {
        constexpr float RightAngle = 0.1f;  // m²
        for (size_t i = 0; i < places.size(); ++i) {
            // A product below zero means that the way is seen from place i at more than a right
            // angle. For a way from (0, 0) to (20, 0), a place at (10, 3) gives -91 and the way is
            // dropped; one at (10, 12) gives 44 and it stays. The small limit lets exact right
            // angles count despite rounding.
            if (isFree[from][i] && isFree[i][to] && Dot(places[from] - places[i], places[to] - places[i]) < RightAngle)
                return true;
        }
        return false;
    }
    /// From a pavement.
    void KeepReached(std::vector<SquareWay>& ways) const {
        std::vector<Vec2> reached(places.begin(), places.begin() + static_cast<long>(pavementCount));
        const auto isReached = [&](Vec2 place) { return std::ranges::find(reached, place) != reached.end(); };
        // Repeats until a pass adds nothing, since a way may come in the list before the one that
        // reaches it. Without pavement places the loop never runs and no way is kept.
        for (size_t before = 0; before != reached.size();) {
            before = reached.size();
            for (const SquareWay& way : ways) {
                if (isReached(way.from) != isReached(way.to))
                    reached.push_back(isReached(way.from) ? way.to : way.from);
            }
        }
        // One end is enough to ask for: after the loop, both ends of a way are reached or neither
        // is.
        std::erase_if(ways, [&](const SquareWay& way) { return !isReached(way.from); });
    }

    const CityLayout& layout;
    const CityBlock& block;
    std::vector<Footprint> taken;
    const std::vector<ParkPath> paths;
    const Polygons lawn;  // if there are paths
    std::vector<Obstacle> obstacles;
    std::vector<Vec2> places;  // first those on pavements
    const size_t pavementCount;
    std::vector<std::vector<bool>> isFree;  // straight from one to the other
    std::vector<SquareWay> sights;
};

}  // namespace

std::vector<SquareWay> WaysOver(const CityBlock& block, const CityLayout& layout, const std::vector<CityProp>& things,
                                const std::vector<Vec2>& pavements) {
    // Only a market with stalls or a block with paths has ways; a block may have no record at all.
    const bool isMarket = block.record && !block.record->stalls.empty();
    if (!isMarket && PathsIn(block).empty()) return {};
    return SquareWaysBuilder(block, layout, things, pavements).Build();
}

}  // namespace Vontra::Zan::Mission::City
