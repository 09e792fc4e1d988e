/*
 * Builds the city's streets and finds the junctions where they meet. Pairs of streets are compared
 * piece by piece and at their ends; meetings close together become one junction, which gets up to
 * two arms for a street. Once all pairs are done, the arms are sorted and measured, and traffic
 * lights are assigned. Arms name their street by index, whereas stops point to arms inside the
 * junctions, so the junctions must stay unchanged while stops are in use.
 */
#include "world/city/StreetNet.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float PassesAt = 4;  // m between the heights of two streets that don't meet
constexpr float Nearness = 4;  // m, within which ends belong to a street, and meetings to one junction
constexpr float Shortest = 4;  // m of street that make an arm
constexpr float GoesOn = 150;  // degrees between two arms that are one street to those who drive
constexpr float KerbRadius = 4, LongestReach = 30;  // m

// Where two pieces cross as seen from above, at the height of the first. Both shares come from
// cross products and must lie in 0 to 1: a piece from x 0 to 10 that is crossed at x 4 gives a
// share of 0.4. Pieces that are almost parallel have an area near 0, by which one can't divide,
// and give nothing.
std::optional<Vec3> Cut(Vec3 from, Vec3 to, Vec3 otherFrom, Vec3 otherTo) {
    const Vec3 way = (to - from).Flat(), other = (otherTo - otherFrom).Flat(), between = (otherFrom - from).Flat();
    const float area = way.x * other.z - way.z * other.x;
    if (std::fabs(area) < 1e-3f) return {};
    const float share = (between.x * other.z - between.z * other.x) / area;
    const float otherShare = (between.x * way.z - between.z * way.x) / area;
    if (share < 0 || share > 1 || otherShare < 0 || otherShare > 1) return {};
    return Lerp(from, to, share);
}

/// How far from the middle of two streets, on the one, the other's kerb ends.
float ReachOf(float halfWidth, float otherHalfWidth, float angle) {
    const float sine = std::sin(angle * ToRadians), cosine = std::cos(angle * ToRadians);
    // Half widths of 6 and 4 at a right angle give 4 + 4 = 8 m. At 60 degrees it is about 12.1 m,
    // as a sharp corner lies further out.
    return (otherHalfWidth + halfWidth * cosine) / sine + Min(KerbRadius, KerbRadius / std::tan(angle / 2 * ToRadians));
}

}  // namespace

StreetNet::StreetNet(const CityPlan& plan) {
    streets.reserve(plan.streets.entries.size());
    // The streets keep references to their records and kinds, so the plan must outlive the net.
    for (const auto& [name, record] : plan.streets) streets.emplace_back(name, record, plan.KindOf(record));
    const int count = static_cast<int>(streets.size());
    for (int i = 0; i < count; ++i) {
        for (int j = i + 1; j < count; ++j) {
            // A raised street gets no junction with one on the ground, even where they cross in
            // plan.
            if (streets[i].kind.above == streets[j].kind.above) Meet(i, j);
        }
    }
    // Only now are all arms known, on which order, zebras and reach depend.
    for (Junction& junction : junctions) Measure(junction);
    for (const Vec2 light : plan.lights) {
        // A light belongs to the first junction less than 8 m away; without one it is ignored.
        const auto isThere = [&](const Junction& each) { return Distance(FromAbove(each.at), light) < 2 * Nearness; };
        const auto found = std::find_if(junctions.begin(), junctions.end(), isThere);
        if (found != junctions.end()) found->hasLights = true;
    }
}

void StreetNet::Meet(int one, int other) {
    const auto &a = streets[one].Path(), &b = streets[other].Path();
    for (size_t i = 0; i + 1 < a.size(); ++i) {
        for (size_t j = 0; j + 1 < b.size(); ++j) {
            if (const auto at = Cut(a[i], a[i + 1], b[j], b[j + 1])) AddMeeting(one, other, *at);
        }
    }
    // Ends needn't quite reach the other's middle.
    for (const Vec3 end : {a.front(), a.back(), b.front(), b.back()}) AddMeeting(one, other, end);
}

void StreetNet::AddMeeting(int one, int other, Vec3 at) {
    const CityStreet &a = streets[one], &b = streets[other];
    const Vec3 onA = a.At(a.DistanceOf(at)), onB = b.At(b.DistanceOf(at));
    // Also turns away the ends that Meet passes on without a test, if they lie far from the other
    // street.
    if (Distance(onA.Flat(), onB.Flat()) > Nearness || std::fabs(onA.y - onB.y) >= PassesAt) return;
    const auto isThere = [&](const Junction& each) {
        return Distance(each.at.Flat(), at.Flat()) < 2 * Nearness && std::fabs(each.at.y - onA.y) < PassesAt;
    };
    // A junction keeps the place of its first meeting; later ones nearby only add arms. So an end
    // that lies on a crossing found before makes no second junction.
    auto found = std::find_if(junctions.begin(), junctions.end(), isThere);
    if (found == junctions.end()) found = junctions.insert(junctions.end(), {onA, false, false, {}});
    AddArms(*found, one);
    AddArms(*found, other);
}

void StreetNet::AddArms(Junction& junction, int index) {
    const auto isKnown = [&](const Arm& arm) { return arm.street == index; };
    // A street may meet a junction several times but gets its arms once.
    if (std::any_of(junction.arms.begin(), junction.arms.end(), isKnown)) return;
    const CityStreet& street = streets[index];
    const float at = street.DistanceOf(junction.at);
    // An arm needs more than 4 m of street: on one of 100 m, a junction at 2 m has only the arm
    // along the path, one at 50 m has both. Directions are taken 4 m away from the junction.
    if (at > Shortest) junction.arms.push_back({index, -1, at, street.Along(Max(0, at - Shortest)) * -1});
    if (at < street.Length() - Shortest) junction.arms.push_back({index, 1, at, street.Along(at + Shortest)});
}

void StreetNet::Measure(Junction& junction) {
    std::vector<Arm>& arms = junction.arms;
    std::sort(arms.begin(), arms.end(),
              [](const Arm& a, const Arm& b) { return HeadingOf(a.away) < HeadingOf(b.away); });
    const auto hasTraffic = [&](const Arm& arm) { return StreetOf(arm).kind.HasTraffic(); };
    // Two streets that merely continue each other have two arms and get no zebras.
    junction.hasZebras = std::count_if(arms.begin(), arms.end(), hasTraffic) > 2;
    for (Arm& arm : arms) {
        for (const Arm& other : arms) {
            const float angle = Angle(arm.away, other.away);
            if (&arm == &other || angle > GoesOn) continue;
            const float half = StreetOf(arm).HalfWidth(), otherHalf = StreetOf(other).HalfWidth();
            // Below 20 degrees the sine would push the reach towards infinity. At wide angles the
            // formula can fall below the other street's half width, which is then the least.
            arm.reach = Max(arm.reach, Max(otherHalf, ReachOf(half, otherHalf, Max(angle, 20))));
        }
        arm.reach = Min(arm.reach, LongestReach);
        // With zebras, the line lies 0.4 + 3.2 + 0.8 = 4.4 m further out: a reach of 8 gives 12.4.
        arm.stop = arm.reach + (junction.hasZebras ? ZebraGap + ZebraDepth + StopLineGap : 0);
    }
}

Outline StreetNet::CornerOf(const Junction& junction, bool withPavement) const {
    const CityStreet *widest = nullptr, *second = nullptr;
    for (const Arm& arm : junction.arms) {
        const CityStreet& street = StreetOf(arm);
        // The widest street may come again with its second arm and must not be taken for the
        // second widest too.
        if (!street.kind.HasTraffic() || &street == widest) continue;
        if (!widest || street.kind.width > widest->kind.width) {
            second = std::exchange(widest, &street);
        } else if (!second || street.kind.width > second->kind.width) {
            second = &street;
        }
    }
    if (!second || (withPavement && !second->HasKerb())) return {};
    // A disc as wide as the second widest street with traffic. Nothing here tests whether the
    // streets end at the junction; any two with traffic are enough.
    const float radius = second->HalfWidth() + (withPavement ? second->kind.pavement : 0);
    Outline disc;
    for (int i = 0; i < 16; ++i)
        disc.push_back(FromAbove(junction.at + DirectionOf(-22.5f * static_cast<float>(i)) * radius));
    return disc;
}

bool StreetNet::IsForCars(const Junction& junction) const {
    const Arm* first = nullptr;
    for (const Arm& arm : junction.arms) {
        if (!StreetOf(arm).kind.HasTraffic()) continue;
        // Two arms of the same street don't count, as cars can't change streets there.
        if (first && first->street != arm.street) return true;
        first = &arm;
    }
    return false;
}

bool StreetNet::LeadsOn(const Arm& arm) const {
    const auto stops = StopsOf(arm.street, [this](const Junction& each) { return IsForCars(each); });
    return std::any_of(stops.begin(), stops.end(),
                       [&](const Stop& stop) { return (stop.at - arm.at) * static_cast<float>(arm.way) > 1; });
}

void StreetNet::AddStop(int street, int index, std::vector<Stop>& stops) const {
    Stop stop{index};
    for (const Arm& arm : junctions[index].arms) {
        if (arm.street != street) continue;
        (arm.way > 0 ? stop.on : stop.back) = &arm;
        stop.at = arm.at;
    }
    // The street has no arm at this junction, so it doesn't stop there.
    if (!stop.on && !stop.back) return;
    const auto isBefore = [](const Stop& a, const Stop& b) { return a.at < b.at; };
    // Keeps the list sorted by distance with every insertion; equal ones stay in the order of the
    // junctions.
    stops.insert(std::upper_bound(stops.begin(), stops.end(), stop, isBefore), stop);
}

}  // namespace Vontra::Zan::Mission::City
