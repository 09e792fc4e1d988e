#include "world/gps/GpsCalculator.h"

#include <algorithm>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::GPS {

namespace {

float DistanceBetweenPointAndLine(Vec3 point, Vec3 from, Vec3 to) {
    const float length = Distance(from, to);
    return length > 0 ? Cross(from - point, to - from).Length() / length : Distance(point, from);
}

bool IsThePointBetweenSegmentEnds(Vec3 point, Vec3 from, Vec3 to) {
    const bool isFirst = Distance(point, from) < Distance(point, to);
    const Vec3 base = isFirst ? from : to, other = isFirst ? to : from;
    return Dot(other - base, point - base) > 0 || (point - base).Length() * (other - base).Length() < 1e-15f;
}

float DistanceBetweenPointAndSegment(Vec3 point, Vec3 from, Vec3 to) {
    return IsThePointBetweenSegmentEnds(point, from, to) ? DistanceBetweenPointAndLine(point, from, to)
                                                         : Min(Distance(point, from), Distance(point, to));
}

/// Not all goals lie at a street. A line would send him back who is nearer to his than any street comes, or below them.
bool IsBeyondStreets(Vec3 player, Vec3 target, Vec3 street) {
    constexpr float Lowest = -2;    // m; no street lies deeper
    constexpr float Doorstep = 20;  // m, from the middle of the street
    constexpr float Visible = 50;   // m; from there he sees how to get to his goal
    if (Max(player.y, target.y) < Lowest) return true;
    const float gap = Distance(street.Flat(), target.Flat());
    return gap > Doorstep && Distance(player.Flat(), target.Flat()) < Min(gap, Visible);
}

/// With room for the two ends: the goal's first, the player's last.
std::vector<Vec3> ConvertPathToPositionsArray(const Math::PathFinderAlgorithm::Path& path, bool isInverted) {
    std::vector<Vec3> positions{Vec3()};
    for (const GpsPoint* point : path) positions.push_back(point->Point);
    if (!isInverted) std::reverse(positions.begin() + 1, positions.end());
    positions.emplace_back();
    return positions;
}

}  // namespace

std::vector<Vec3> GpsCalculator::CalculatePath(Vec3 player, Vec3 target, Math::PathFinderAlgorithm& algorithm,
                                               bool advanced) const {
    if (!advanced) {
        const auto* const path = algorithm.GetPath(GetNearestGpsPoint(player), GetNearestGpsPoint(target));
        if (!path) return {};
        std::vector<Vec3> line = ConvertPathToPositionsArray(*path, algorithm.PathIsInverted());
        line.front() = line[1];
        line.back() = line[line.size() - 2];
        return line;
    }
    const PlaceOnRoad playerPlace = FindPlaceOnRoad(player), targetPlace = FindPlaceOnRoad(target);
    if (IsBeyondStreets(player, target, targetPlace.point)) return {};
    const auto* const path = algorithm.GetPath(*playerPlace.closest, *targetPlace.closest);
    if (!path) return {};
    std::vector<Vec3> line = ConvertPathToPositionsArray(*path, algorithm.PathIsInverted());
    BeginOnRoads(line, playerPlace, targetPlace);
    return line;
}

void GpsCalculator::BeginOnRoads(std::vector<Vec3>& line, const PlaceOnRoad& player, const PlaceOnRoad& target) const {
    const size_t last = line.size() - 1;
    // He is past the first point of his way already.
    const bool playerIsPast = player.second && last >= 2 && player.second->Point == line[last - 2];
    const bool targetIsPast = target.second && last >= 2 && target.second->Point == line[2];
    if (playerIsPast) line[last - 1] = player.point;
    line[last] = player.point;
    if (targetIsPast) line[1] = target.point;
    line[0] = target.point;
    if (!player.second || !target.second) return;
    const bool onSameRoad = (player.closest == target.closest && player.second == target.second) ||
                            (player.second == target.closest && target.second == player.closest);
    if (!onSameRoad) return;
    line[last - 1] = player.point;
    line[1] = target.point;
}

const GpsPoint& GpsCalculator::GetNearestGpsPoint(Vec3 position) const {
    const auto distance = [&](const GpsPoint& each) { return (each.Point - position).SquaredLength(); };
    return *std::ranges::min_element(map, {}, distance);
}

std::vector<const GpsPoint*> GpsCalculator::GetGpsPointsInRadius(Vec3 center, float radius) const {
    std::vector<const GpsPoint*> near;
    for (const GpsPoint& each : map) {
        if (Distance(each.Point, center) <= radius) near.push_back(&each);
    }
    return near;
}

const GpsPoint& GpsCalculator::GetNearestGpsPointGivenRoads(Vec3 position) const {
    constexpr float NearRadius = 40;  // m
    const std::vector<const GpsPoint*> near = GetGpsPointsInRadius(position, NearRadius);
    const GpsPoint *from = nullptr, *to = nullptr;
    float least = 1e30f;
    for (const GpsPoint* each : near) {
        for (const int linked : each->LinkedPointIndexes) {
            const float distance = DistanceBetweenPointAndSegment(position, each->Point, map[linked].Point);
            if (distance >= least) continue;
            least = distance;
            from = each;
            to = &map[linked];
        }
    }
    if (!from) return GetNearestGpsPoint(position);
    return Distance(position, from->Point) < Distance(position, to->Point) ? *from : *to;
}

/// Of the streets that begin at the closest point, the one that leads most towards him.
const GpsPoint* GpsCalculator::FindOtherEnd(Vec3 point, const GpsPoint& closest) const {
    const Vec3 direction = (closest.Point - point).Normalized();
    const GpsPoint* other = nullptr;
    float most = 0;
    for (const int linked : closest.LinkedPointIndexes) {
        const float share = Dot(direction, (closest.Point - map[linked].Point).Normalized());
        if (share <= most) continue;
        most = share;
        other = &map[linked];
    }
    return other;
}

GpsCalculator::PlaceOnRoad GpsCalculator::FindPlaceOnRoad(Vec3 target) const {
    const GpsPoint& closest = GetNearestGpsPointGivenRoads(target);
    const GpsPoint* const other = FindOtherEnd(target, closest);
    if (!other) return {&closest, nullptr, closest.Point};
    const float aside = DistanceBetweenPointAndLine(target, closest.Point, other->Point);
    const float away = Distance(target, closest.Point);
    const float along = std::sqrt(Max(0, away * away - aside * aside));
    return {&closest, other, closest.Point + (other->Point - closest.Point).Normalized() * along};
}

}  // namespace Vontra::Zan::Mission::GPS
