/*
 * Plans a drive over the road points that passes, or comes close to, the lanes that can be reached
 * from its start. Links between points become legs. The planner then repeats one step: search for
 * the nearest leg not yet seen, drive there, and mark what lies beside the driven legs as seen. It
 * ends when no unseen leg can be reached.
 */
#include "world/city/Tour.h"

#include <algorithm>
#include <queue>

#include "world/city/CityStreet.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float LaneReach = 20;  // m: what lies so near beside a lane is seen from it

class TourPlanner {
public:
    explicit TourPlanner(const std::vector<RoadPoint>& roads) : roads(roads), firstLeg(roads.size()) {
        for (size_t from = 0; from < roads.size(); ++from) {
            // The legs that start at a point lie together, from its own entry up to the next
            // one's. Parking points get an empty range, and the extra entry at the end closes the
            // last.
            firstLeg[from] = legs.size();
            if (roads[from].Parking) continue;
            for (const int to : roads[from].LinkedPointIndexes) {
                if (!roads[to].Parking) legs.push_back(LegOf(static_cast<int>(from), to));
            }
        }
        firstLeg.push_back(legs.size());
    }

    std::vector<Vec3> Plan() {
        // Starts at the first point that isn't for parking; if there is none, the tour is empty.
        const auto start = std::ranges::find(roads, false, &RoadPoint::Parking);
        if (start == roads.end()) return {};
        int at = static_cast<int>(start - roads.begin());
        std::vector<Vec3> way{start->Point};
        while (true) {
            const std::vector<int> next = WayToNew(at);
            if (next.empty()) return way;
            for (const int leg : next) {
                See(legs[leg]);
                way.push_back(roads[legs[leg].to].Point);
            }
            at = legs[next.back()].to;
        }
    }

private:
    struct Leg {
        int from, to;
        Vec3 middle, along;
        float length;  // m
        bool seen;
    };

    /// Turns at crossings need no drive of their own.
    Leg LegOf(int from, int to) const {
        const Vec3 way = roads[to].Point - roads[from].Point, along = way.Normalized();
        // A leg that differs by more than about 14 degrees from the heading of either end is a
        // turn and counts as seen from the start. It can still be driven on the way to others.
        const bool isTurn = Dot(roads[from].Rotation * Vec3::Forward(), along) < 0.97f ||
                            Dot(roads[to].Rotation * Vec3::Forward(), along) < 0.97f;
        return {from, to, roads[from].Point + way / 2, along, way.Length(), isTurn};
    }

    /// The legs to the nearest one that has not been seen, with that.
    std::vector<int> WayToNew(int start) const {
        std::vector<int> reachedBy(roads.size(), -1);
        std::queue<int> open;
        open.push(start);
        while (!open.empty()) {
            const int at = open.front();
            open.pop();
            for (size_t i = firstLeg[at]; i < firstLeg[at + 1]; ++i) {
                const Leg& leg = legs[i];
                if (!leg.seen) return WayBack(start, static_cast<int>(i), reachedBy);
                // The start never gets an entry in reachedBy, so that WayBack can end there.
                if (leg.to == start || reachedBy[leg.to] >= 0) continue;
                reachedBy[leg.to] = static_cast<int>(i);
                open.push(leg.to);
            }
        }
        return {};
    }
    std::vector<int> WayBack(int start, int last, const std::vector<int>& reachedBy) const {
        std::vector<int> way{last};
        // Walks from the last leg back to the start, then turns the list round. If the last leg
        // begins at the start, it is the whole way.
        for (int at = legs[last].from; at != start; at = legs[way.back()].from) way.push_back(reachedBy[at]);
        std::ranges::reverse(way);
        return way;
    }
    void See(Leg& driven) {
        const Vec3 right = RightOf(driven.along);
        for (Leg& leg : legs) {
            const Vec3 away = leg.middle - driven.middle;
            // Legs of 40 and 30 m overlap if their middles are less than 35 m apart along the
            // lane. Opposite lanes count as well, since only the size of the last product matters.
            leg.seen = leg.seen || (std::fabs(Dot(away, right)) < LaneReach &&
                                    std::fabs(Dot(away, driven.along)) < (leg.length + driven.length) / 2 &&
                                    std::fabs(Dot(leg.along, driven.along)) > 0.95f);
        }
        // Set without a test, so that each round of Plan leaves fewer unseen legs and the tour
        // ends.
        driven.seen = true;
    }

    const std::vector<RoadPoint>& roads;
    std::vector<Leg> legs;
    std::vector<size_t> firstLeg;  // by road point; one more at the end
};

}  // namespace

std::vector<Vec3> TourOf(const std::vector<RoadPoint>& roads) { return TourPlanner(roads).Plan(); }

}  // namespace Vontra::Zan::Mission::City
