#include <algorithm>
#include <map>

#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"
#include "world/city/CityRoads.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float Step = 18, StepInBend = 5;                   // m between the points of a lane
constexpr float Slow = 6.5f, Brisk = 10;                     // m/s, round a corner and towards a stop line
constexpr float HasPriority = 15;                            // m/s, past those who wait for him
constexpr float StraightOn = 35, TurnsBack = 130, Bend = 8;  // degrees
constexpr float FromCrossing = 12;                           // m, of places where cars appear
constexpr float ParkedFromKerb = 1.1f, AheadOfParked = 7;    // m

/// Puts the ways of cars together: first along all streets, then over the junctions.
class CarRoadBuilder {
public:
    explicit CarRoadBuilder(const CityPlan& plan) : plan(plan), net(plan.Layout().net) {}

    std::vector<RoadPoint> Build() {
        for (size_t i = 0; i < net.streets.size(); ++i) {
            if (net.streets[i].kind.HasTraffic()) AddStreet(static_cast<int>(i));
        }
        for (const Junction& junction : net.junctions) Join(junction);
        for (const Kerb& kerb : kerbs) Park(kerb);
        for (const PlanBox& box : plan.parking) AddCarPark(box);
        for (const auto& [name, spots] : plan.vehicles) {
            for (const PlanSpot& spot : spots) Reserve(name, spot);
        }
        return std::move(points);
    }

private:
    /// Where lanes enter and leave a junction, from left to right.
    struct Gate {
        std::vector<int> in, out;
    };
    /// A side of a street between two crossings, with the lane beside it.
    struct Kerb {
        const CityStreet& street;
        int index, side, way;
        float from, to;
        std::vector<std::pair<float, int>> lane;  // where its points lie
    };

    int Add(Vec3 at, Vec3 along, float speed, bool spawner) {
        RoadPoint point;
        point.Spawner = spawner;
        point.Parking = false;
        point.Point = at;
        point.Rotation = Quat::Look(along);
        point.SpeedLimit = speed;
        points.push_back(std::move(point));
        return static_cast<int>(points.size()) - 1;
    }
    void Link(int from, int to) { points[from].LinkedPointIndexes.push_back(to); }

    void AddStreet(int index) {
        const auto stops = net.StopsOf(index, [&](const Junction& each) { return net.IsForCars(each); });
        for (size_t i = 0; i + 1 < stops.size(); ++i) AddRun(index, *stops[i].on, *stops[i + 1].back);
    }

    /// The lanes between two junctions.
    void AddRun(int index, const Arm& start, const Arm& end) {
        const CityStreet& street = net.streets[index];
        float from = start.at + start.stop, to = end.at - end.stop;
        if (to - from < 2) from = to = (from + to) / 2;
        const std::vector<float> places = Divide(street, from, to);
        std::vector<std::vector<int>> lanes;
        for (const CityStreet::Lane& lane : street.lanes) lanes.push_back(AddLane(street, lane, places));
        for (size_t i = 0; i < lanes.size(); ++i) {
            const int way = street.lanes[i].way;
            gates[way > 0 ? &start : &end].out.push_back(lanes[i].front());
            gates[way > 0 ? &end : &start].in.push_back(lanes[i].back());
            if (i > 0 && street.lanes[i - 1].way == way) AddLaneChange(lanes[i - 1], lanes[i]);
        }
        for (const int side : {1, -1}) {
            if (!street.HasParking(side)) continue;
            const int way = street.record.oneWay ? 1 : side;
            const size_t outer = side > 0 ? OuterLane(street, 1) : street.record.oneWay ? 0 : OuterLane(street, -1);
            Kerb kerb{street, index, side, way, from, to, {}};
            for (size_t i = 0; i < places.size(); ++i) {
                kerb.lane.emplace_back(places[way > 0 ? i : places.size() - 1 - i], lanes[outer][i]);
            }
            kerbs.push_back(std::move(kerb));
        }
    }
    static size_t OuterLane(const CityStreet& street, int way) {
        size_t last = 0;
        for (size_t i = 0; i < street.lanes.size(); ++i) {
            if (street.lanes[i].way == way) last = i;
        }
        return last;
    }

    /// Whoever drives from one end to the other keeps to the middle, and his wheels to the ground.
    static bool IsPlain(const CityStreet& street, float from, float to) {
        constexpr float Ripple = 0.03f;  // m
        const auto isOnLine = [&](float share) {
            const float line = Lerp(street.At(from).y, street.At(to).y, share);
            return std::fabs(street.At(Lerp(from, to, share)).y - line) < Ripple;
        };
        return street.IsStraight(from, to) && isOnLine(0.25f) && isOnLine(0.5f) && isOnLine(0.75f);
    }
    static std::vector<float> Divide(const CityStreet& street, float from, float to) {
        std::vector<float> places{from};
        while (to - places.back() > 1) {
            const float left = to - places.back(), next = Min(left, Step);
            const bool isPlain = IsPlain(street, places.back(), places.back() + next);
            const float length = isPlain ? next : Min(left, StepInBend);
            places.push_back(left - length < 2 ? to : places.back() + length);
        }
        return places;
    }

    std::vector<int> AddLane(const CityStreet& street, const CityStreet::Lane& lane, const std::vector<float>& places) {
        std::vector<int> nodes;
        const float first = places.front(), last = places.back();
        for (size_t i = 0; i < places.size(); ++i) {
            const float at = places[lane.way > 0 ? i : places.size() - 1 - i];
            const bool isFree = at - first > FromCrossing && last - at > FromCrossing &&
                                street.IsStraight(Max(0, at - Step), Min(street.Length(), at + Step));
            const float speed = i + 1 == places.size() ? Min(Brisk, street.kind.speed) : street.kind.speed;
            nodes.push_back(
                Add(street.At(at, lane.aside), street.Along(at) * static_cast<float>(lane.way), speed, isFree));
            if (i > 0) Link(nodes[i - 1], nodes[i]);
        }
        return nodes;
    }
    /// Once, halfway: whoever wants to turn at the next crossing must be on the right lane.
    void AddLaneChange(const std::vector<int>& left, const std::vector<int>& right) {
        const size_t middle = left.size() / 2;
        if (middle == 0 || middle + 1 >= left.size()) return;
        Link(left[middle], right[middle + 1]);
        Link(right[middle], left[middle + 1]);
    }

    void Join(const Junction& junction) {
        for (const Arm& from : junction.arms) {
            const auto found = gates.find(&from);
            if (found == gates.end()) continue;
            const std::vector<int> in = found->second.in;
            for (size_t lane = 0; lane < in.size(); ++lane) {
                points[in[lane]].StopLine = junction.hasZebras;
                points[in[lane]].Crossing = IndexOf(junction);
                if (HasRightOfWay(junction, from)) {
                    points[in[lane]].HasRightOfWay = true;
                    points[in[lane]].SpeedLimit = Min(HasPriority, net.StreetOf(from).kind.speed);
                }
                JoinLane(junction, from, in[lane], lane, in.size());
            }
        }
    }

    /// Of a road that goes on where a single one from the side ends.
    bool HasRightOfWay(const Junction& junction, const Arm& from) const {
        const auto leadsIn = [&](const Arm& arm) { return gates.contains(&arm); };
        if (!junction.hasZebras || junction.hasLights || std::ranges::count_if(junction.arms, leadsIn) != 3)
            return false;
        const std::vector<Turn> turns = TurnsFrom(junction, from);
        return !turns.empty() && turns.front().isStraight;
    }

    int IndexOf(const Junction& junction) const { return static_cast<int>(&junction - net.junctions.data()); }

    struct Turn {
        const Arm* to;
        float angle;  // degrees, to the right
        bool isStraight;
    };
    /// Straight on first: that is the main road.
    std::vector<Turn> TurnsFrom(const Junction& junction, const Arm& from) const {
        std::vector<Turn> turns;
        for (const Arm& to : junction.arms) {
            const auto gate = gates.find(&to);
            if (&to == &from || gate == gates.end() || gate->second.out.empty()) continue;
            const float angle = DeltaAngle(HeadingOf(from.away * -1), HeadingOf(to.away));
            const bool isStraight = std::fabs(angle) < StraightOn || !junction.hasZebras;
            if (std::fabs(angle) < TurnsBack)
                turns.insert(isStraight ? turns.begin() : turns.end(), {&to, angle, isStraight});
        }
        return turns;
    }

    void JoinLane(const Junction& junction, const Arm& from, int node, size_t lane, size_t lanes) {
        const std::vector<Turn> turns = TurnsFrom(junction, from);
        bool isJoined = false;
        const auto join = [&](const Turn& turn) {
            const std::vector<int>& out = gates[turn.to].out;
            const size_t wanted = turn.isStraight ? lane : turn.angle > 0 ? out.size() - 1 : 0;
            Cross(node, out[std::min(wanted, out.size() - 1)], from, turn);
            isJoined = true;
            if (!turn.isStraight || lane + 1 < lanes) return;
            for (size_t more = lanes; more < out.size(); ++more)
                Cross(node, out[more], from, turn);  // the street grows wider
        };
        for (const Turn& turn : turns) {
            const bool isRightmost = lane + 1 == lanes, isLeftmost = lane == 0;
            if (turn.isStraight || (turn.angle > 0 ? isRightmost : isLeftmost)) join(turn);
        }
        if (isJoined) return;
        for (const Turn& turn : turns) join(turn);
        if (!isJoined && !gates[&from].out.empty()) Cross(node, gates[&from].out.front(), from, {&from, 180, false});
    }

    /// A curve from one lane to another.
    void Cross(int from, int to, const Arm& cameBy, const Turn& turn) {
        const Vec3 start = points[from].Point, end = points[to].Point;
        const Vec3 ahead = points[from].Rotation * Vec3::Forward(), onwards = points[to].Rotation * Vec3::Forward();
        const float length = Distance(start, end), lead = length * 0.55f;
        const bool isPlain = turn.isStraight && std::fabs(turn.angle) < Bend && Near(start.y, end.y);
        const int steps = std::max(1, RoundToInt(length / (isPlain ? Step : StepInBend)));
        int last = from;
        for (int i = 1; i < steps; ++i) {
            const float share = static_cast<float>(i) / static_cast<float>(steps);
            const Vec3 a = start, b = start + ahead * lead, c = end - onwards * lead, d = end;
            const Vec3 ab = Lerp(a, b, share), bc = Lerp(b, c, share), cd = Lerp(c, d, share);
            const Vec3 abc = Lerp(ab, bc, share), bcd = Lerp(bc, cd, share);
            Vec3 at = Lerp(abc, bcd, share);
            const CityStreet& street = net.StreetOf(share < 0.5f ? cameBy : *turn.to);
            at.y = street.At(street.DistanceOf(at)).y;
            const int next = Add(at, bcd - abc, turn.isStraight ? Max(Brisk, points[from].SpeedLimit) : Slow, false);
            points[next].Crossing = points[from].Crossing;
            Link(last, next);
            last = next;
        }
        Link(last, to);
    }

    // --- Where cars stand

    int AddParking(Vec3 at, Vec3 along) {
        const int node = Add(at, along, Brisk, true);
        points[node].Parking = true;
        return node;
    }

    void Park(const Kerb& kerb) {
        const float aside = static_cast<float>(kerb.side) * (kerb.street.HalfWidth() - ParkedFromKerb);
        for (const float at : ParkingPlaces(kerb.from, kerb.to)) {
            if (IsAtMouth(kerb, at) || IsBelowLandmark(kerb.street.At(at, aside)) || IsInTheWay(kerb, at, aside))
                continue;
            const Vec3 along = kerb.street.Along(at) * static_cast<float>(kerb.way);
            Link(AddParking(kerb.street.At(at, aside), along), AheadOf(kerb, at));
        }
    }
    /// Bridges stand beside the lanes.
    bool IsBelowLandmark(Vec3 place) const {
        return std::ranges::any_of(plan.landmarks, [&](const auto& each) {
            return Distance(each.value.at, FromAbove(place)) < each.value.width / 2;
        });
    }
    /// Of who drives out of a building.
    bool IsInTheWay(const Kerb& kerb, float at, float aside) const {
        for (const float end : {-0.5f, 0.0f, 0.5f}) {
            const Vec3 place = kerb.street.At(at + end * CityStreet::ParkingLength, aside);
            if (plan.IsBeforeBuilding(FromAbove(place))) return true;
        }
        return false;
    }
    /// Where an alley begins, nobody parks.
    bool IsAtMouth(const Kerb& kerb, float at) const {
        for (const Junction& junction : net.junctions) {
            for (const Arm& arm : junction.arms) {
                if (arm.street == kerb.index && std::fabs(arm.at - at) < arm.reach + CityStreet::ParkingLength / 2)
                    return true;
            }
        }
        return false;
    }
    static int AheadOf(const Kerb& kerb, float at) {
        for (const auto& [place, node] : kerb.lane) {
            if ((place - at) * static_cast<float>(kerb.way) >= AheadOfParked) return node;
        }
        return kerb.lane.back().second;
    }

    /// Two rows with the way in between, all noses towards it.
    void AddCarPark(const PlanBox& box) {
        constexpr float Bay = CityPlan::BayWidth;
        const Vec2 size = box.high - box.low;
        const bool isAlongX = size.x > size.y;
        const int count = static_cast<int>((isAlongX ? size.x : size.y) / Bay);
        for (int i = 0; i < count; ++i) {
            const float at = (static_cast<float>(i) + 0.5f) * Bay;
            for (const float side : {1.0f, -1.0f}) {
                const float edge = (isAlongX ? size.y : size.x) / 2 - CityPlan::BayLength / 2;
                const Vec2 place =
                    box.Middle() + (isAlongX ? Vec2(at - size.x / 2, side * edge) : Vec2(side * edge, at - size.y / 2));
                AddParking(OnGround(place), isAlongX ? Vec3(0, 0, -side) : Vec3(-side, 0, 0));
            }
        }
    }

    /// A place for a vehicle that always stands there.
    void Reserve(const std::string& name, const PlanSpot& spot) {
        const Vec3 at = OnGround(spot.at, spot.height);
        for (RoadPoint& point : points) {  // who would stand in its way
            const bool isNear = Distance(point.Point, at) < CityStreet::ParkingLength;
            if (point.Parking && point.SpecificVehicle.empty() && isNear) point.Spawner = false;
        }
        points[AddParking(at, DirectionOf(spot.heading))].SpecificVehicle = name;
    }

    const CityPlan& plan;
    const StreetNet& net;
    std::vector<RoadPoint> points;
    std::map<const Arm*, Gate> gates;
    std::vector<Kerb> kerbs;
};

}  // namespace

std::vector<RoadPoint> CarRoads(const CityPlan& plan) { return CarRoadBuilder(plan).Build(); }

}  // namespace Vontra::Zan::Mission::City
