/*
 * Turns a street's record into a line with rounded bends and lanes, and answers questions about
 * places on it. The constructor builds the points first, then the running distance of each point,
 * then the lanes. Most questions start from a distance: a search finds the piece of the line it
 * lies on, and the place is interpolated there. DistanceOf goes the other way, from a point in the
 * city to a distance. Lengths are measured as seen from above, so slopes don't lengthen a street.
 */
#include "world/city/CityStreet.h"

#include <algorithm>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float Gentle = 3;       // degrees that a bend may have without being rounded
constexpr float BendStep = 12;    // degrees from one point of a round bend to the next
constexpr float MedianWidth = 4;  // m, of an avenue
constexpr float Shoulder = 0.5f;  // m, between a lane and an edge where nobody parks

/// Bends begin and end where a circle would touch the two straights.
std::vector<Vec3> RoundBends(const std::vector<PathPoint>& points, float radius) {
    std::vector<Vec3> corners, path;
    for (const PathPoint& point : points) corners.emplace_back(point.x, point.height, point.z);
    path.push_back(corners.front());
    for (size_t i = 1; i + 1 < corners.size(); ++i) {
        // A cut of radius * tan(turn / 2) is where a circle touches both straights: a right angle
        // with radius 12 is cut 12 m before and after its corner. 90 / 12 degrees gives 7.5,
        // rounded up to 8 steps, so 9 points replace the corner.
        const Vec3 before = corners[i] - corners[i - 1], after = corners[i + 1] - corners[i];
        const float turn = Angle(before.Flat(), after.Flat());
        if (turn < Gentle) {
            path.push_back(corners[i]);
            continue;
        }
        // Two bends may share a straight. As neither takes more than 45 % of it, they can't
        // overlap, and a piece of the straight stays between them.
        const float longest = 0.45f * Min(before.Length(), after.Length());
        const float cut = Min(radius * std::tan(turn / 2 * ToRadians), longest);
        const Vec3 from = corners[i] - before.Normalized() * cut, to = corners[i] + after.Normalized() * cut;
        const int steps = std::max(2, static_cast<int>(std::ceil(turn / BendStep)));
        for (int step = 0; step <= steps; ++step) {
            const float share = static_cast<float>(step) / static_cast<float>(steps);
            // Two nested Lerps make a quadratic curve that leaves along the one straight and
            // arrives along the other; the corner itself only pulls at it. Heights are blended
            // along with it.
            path.push_back(Lerp(Lerp(from, corners[i], share), Lerp(corners[i], to, share), share));
        }
    }
    path.push_back(corners.back());
    return path;
}

}  // namespace

Vec3 RightOf(Vec3 along) { return {along.z, 0, -along.x}; }
float HeadingOf(Vec3 along) { return WrapAngle(std::atan2(along.x, along.z) * ToDegrees); }

CityStreet::CityStreet(std::string name, const StreetRecord& record, const StreetKind& kind)
    : name(std::move(name)), record(record), kind(kind), path(RoundBends(record.path, Max(8, kind.width * 1.5f))) {
    // At divides by the length of a piece, so neighbouring points must differ as seen from above.
    starts.push_back(0);
    for (size_t i = 1; i < path.size(); ++i)
        starts.push_back(starts.back() + Distance(path[i - 1].Flat(), path[i].Flat()));
    if (!kind.HasTraffic()) return;

    const float edge = HalfWidth();
    const auto free = [&](int side) { return HasParking(side) ? ParkingWidth : Shoulder; };
    // A 12 m street with parking on the right only has lanes from -5.5 to 3.8, so its middle line
    // lies at -0.85, not at 0.
    const float left = -edge + free(-1), right = edge - free(1);
    if (record.oneWay) {
        // The kind counts lanes per direction, so a one-way street gets both halves.
        AddLanes(1, 2 * kind.lanes, left, right);
        return;
    }
    const float middle = (left + right) / 2, median = record.kind == StreetType::avenue ? MedianWidth / 2 : 0;
    AddLanes(1, kind.lanes, middle + median, right);
    // Goes from the middle outwards, which is from left to right for drivers who come against the
    // path.
    AddLanes(-1, kind.lanes, middle - median, left);
}

void CityStreet::AddLanes(int way, int count, float from, float to) {
    for (int i = 0; i < count; ++i) {
        // The middle of one of `count` equal strips: two lanes from 0 to 6 lie at 1.5 and 4.5.
        lanes.push_back({Lerp(from, to, (static_cast<float>(i) + 0.5f) / static_cast<float>(count)), way});
    }
}

size_t CityStreet::PieceAt(float distance) const {
    // Searches the inner points only, so that a distance before the start or past the end still
    // gives the first or last piece, and piece + 1 stays a valid index. With starts 0, 10, 25, a
    // distance of 10 belongs to piece 1.
    const auto next = std::upper_bound(starts.begin() + 1, starts.end() - 1, distance);
    return static_cast<size_t>(next - starts.begin()) - 1;
}

Vec3 CityStreet::At(float distance, float aside) const {
    const size_t piece = PieceAt(distance);
    const float share = (distance - starts[piece]) / (starts[piece + 1] - starts[piece]);
    return Lerp(path[piece], path[piece + 1], share) + RightOf(Along(distance)) * aside;
}

Vec3 CityStreet::Along(float distance) const {
    const size_t piece = PieceAt(distance);
    return (path[piece + 1] - path[piece]).Flat().Normalized();
}

float CityStreet::DistanceOf(Vec3 point) const {
    float nearest = 1e9f, result = 0;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const Vec3 from = path[i].Flat(), way = path[i + 1].Flat() - from;
        const float share = Clamp01(Dot(point.Flat() - from, way) / way.SquaredLength());
        const float away = Distance(from + way * share, point.Flat());
        if (away >= nearest) continue;
        nearest = away;
        result = Lerp(starts[i], starts[i + 1], share);
    }
    return result;
}

float CityStreet::AwayFrom(Vec3 point) const { return Distance(At(DistanceOf(point)).Flat(), point.Flat()); }

bool CityStreet::IsStraight(float from, float to) const {
    // The middle is compared too, as a street can bend away and back and have the same direction
    // at both ends.
    return Angle(Along(from), Along(to)) < Gentle && Angle(Along(from), Along((from + to) / 2)) < Gentle;
}

Outline CityStreet::Middle(float from, float to) const {
    Outline middle{FromAbove(At(from))};
    for (size_t i = 0; i < path.size(); ++i) {
        // Points within 1 cm of an end are left out, because the end itself is added anyway.
        if (starts[i] > from + 0.01f && starts[i] < to - 0.01f) middle.push_back(FromAbove(path[i]));
    }
    middle.push_back(FromAbove(At(to)));
    return middle;
}

std::vector<float> CityStreet::Corners(float from, float to) const {
    std::vector<float> corners{from};
    for (const float at : starts) {
        if (at > from + 0.01f && at < to - 0.01f) corners.push_back(at);
    }
    corners.push_back(to);
    return corners;
}

std::vector<float> ParkingPlaces(float from, float to) {
    constexpr float FromLine = 5;  // m
    const float length = to - from - 2 * FromLine;
    // Rounds down, and the row is centred: from 0 to 40 there are 30 m to use, so 4 places at
    // 10.7, 16.9, 23.1 and 29.3. Too short a stretch gives a count of 0 or less and no places.
    const int count = static_cast<int>(length / CityStreet::ParkingLength);
    std::vector<float> places;
    for (int i = 0; i < count; ++i) {
        places.push_back((from + to) / 2 +
                         (static_cast<float>(i) - static_cast<float>(count - 1) / 2) * CityStreet::ParkingLength);
    }
    return places;
}

bool CityStreet::Climbs() const {
    return std::any_of(path.begin(), path.end(), [](Vec3 at) { return std::fabs(at.y) > 1; });
}

}  // namespace Vontra::Zan::Mission::City
