#include "world/city/CityRoads.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float LongestStraight = 40;  // m from one point of a street's middle to the next
constexpr float LaneWidth = 3.4f, PostFromKerb = 0.6f;

Approach ApproachOn(const Arm& arm, const StreetNet& net) {
    const CityStreet& street = net.StreetOf(arm);
    Approach approach;
    float left = 1e9f, right = -1e9f;  // of the lanes that lead in, as seen by who leaves
    for (const CityStreet::Lane& lane : street.lanes) {
        if (lane.way == arm.way) continue;
        const float aside = lane.aside * static_cast<float>(arm.way);
        left = Min(left, aside);
        right = Max(right, aside);
    }
    const bool leadsIn = left <= right && net.LeadsOn(arm);
    approach.lanesWidth = leadsIn ? right - left + LaneWidth : 0;
    approach.stopLine = net.PlaceOn(arm, arm.stop, leadsIn ? (left + right) / 2 : 0);
    approach.forward = street.Along(arm.at + static_cast<float>(arm.way) * arm.stop) * -static_cast<float>(arm.way);
    const float zebra = arm.reach + StreetNet::ZebraGap + StreetNet::ZebraDepth / 2, kerb = street.HalfWidth();
    approach.walkFrom = net.PlaceOn(arm, zebra, -kerb);
    approach.walkTo = net.PlaceOn(arm, zebra, kerb);
    approach.walkDepth = StreetNet::ZebraDepth;
    approach.post = net.PlaceOn(arm, arm.stop, -kerb - PostFromKerb);
    return approach;
}

}  // namespace

std::vector<Crossing> CrossingsOf(const CityPlan& plan) {
    const StreetNet& net = plan.Layout().net;
    std::vector<Crossing> crossings;
    for (const Junction& junction : net.junctions) {
        if (!junction.hasZebras) continue;
        Crossing& crossing = crossings.emplace_back(Crossing{junction.at, junction.hasLights, {}});
        for (const Arm& arm : junction.arms) {
            if (net.StreetOf(arm).kind.HasTraffic()) crossing.approaches.push_back(ApproachOn(arm, net));
        }
    }
    return crossings;
}

std::vector<RoadPoint> MiddleRoads(const CityPlan& plan) {
    const StreetNet& net = plan.Layout().net;
    std::vector<RoadPoint> points;
    const auto add = [&](Vec3 at) {
        points.emplace_back().Point = at;
        return static_cast<int>(points.size()) - 1;
    };
    const auto link = [&](int a, int b) {
        points[a].LinkedPointIndexes.push_back(b);
        points[b].LinkedPointIndexes.push_back(a);
    };
    const auto hasTraffic = [&](const Junction& junction) {
        const auto isForCars = [&](const Arm& arm) { return net.StreetOf(arm).kind.HasTraffic(); };
        return std::any_of(junction.arms.begin(), junction.arms.end(), isForCars);
    };
    std::vector<int> middles;  // of the junctions
    for (const Junction& junction : net.junctions) middles.push_back(hasTraffic(junction) ? add(junction.at) : -1);
    for (size_t i = 0; i < net.streets.size(); ++i) {
        const CityStreet& street = net.streets[i];
        if (!street.kind.HasTraffic()) continue;
        const auto stops = net.StopsOf(static_cast<int>(i), hasTraffic);
        for (size_t stop = 0; stop + 1 < stops.size(); ++stop) {
            int last = middles[stops[stop].junction];
            float at = stops[stop].at;
            const float end = stops[stop + 1].at;
            while (end - at > LongestStraight || !street.IsStraight(at, end)) {
                const float next = Min(at + LongestStraight, end);
                const float length = street.IsStraight(at, next) ? LongestStraight : LongestStraight / 5;
                if (end - at < length * 1.3f) break;
                at += length;
                const int point = add(street.At(at));
                link(last, point);
                last = point;
            }
            link(last, middles[stops[stop + 1].junction]);
        }
    }
    return points;
}

}  // namespace Vontra::Zan::Mission::City
