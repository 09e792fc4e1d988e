#include <algorithm>
#include <map>
#include <optional>

#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"
#include "world/city/CityRoads.h"
#include "world/city/SquareWays.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/BlockProps.h"
#include "world/city/scenery/StreetFurniture.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float Step = 14;              // m between the points of a pavement
constexpr float PavementShare = 0.62f;  // of its width, from the kerb to where people walk
constexpr float EdgeDistance = 1.2f;    // m, at least, from there to its edge: whoever keeps to the right stays on it
constexpr float KerbHeight = CityStreet::KerbHeight;
constexpr float PassesStraight = 165;  // degrees between two arms with nothing between them

/// Ramps, tracks, the tunnel and the bed of a drain are for those in a hurry.
bool IsForWalkers(const CityStreet& street) {
    switch (street.record.kind) {
        case StreetType::line:
        case StreetType::tunnel:
        case StreetType::drain:
        case StreetType::runway:
        case StreetType::track:
            return false;
        case StreetType::alley:
            return !street.Climbs();
        default:
            return true;
    }
}

/// m from the middle to where people walk; 0: in the middle itself. The posts of lights stand beside the kerb.
float WalkAside(const CityStreet& street, bool hasLights = false) {
    if (street.record.kind == StreetType::walk || street.record.kind == StreetType::pier) return street.HalfWidth() / 2;
    if (!street.kind.HasTraffic()) return 0;
    const float width = street.kind.pavement, aside = width * PavementShare;
    if (width == 0) return street.HalfWidth() - 1;
    return street.HalfWidth() + (hasLights ? aside : Min(aside, width - EdgeDistance));
}

std::optional<Vec3> Meet(Vec3 from, Vec3 along, Vec3 otherFrom, Vec3 otherAlong) {
    const float area = along.x * otherAlong.z - along.z * otherAlong.x;
    if (std::fabs(area) < 0.1f) return {};
    const Vec3 between = otherFrom - from;
    return from + along * ((between.x * otherAlong.z - between.z * otherAlong.x) / area);
}

class WalkerRoadBuilder {
public:
    explicit WalkerRoadBuilder(const CityPlan& plan) : plan(plan), net(plan.Layout().net) {}

    std::vector<RoadPoint> Build() {
        for (const Junction& junction : net.junctions) AddCorners(junction);
        for (size_t i = 0; i < net.streets.size(); ++i) {
            if (IsForWalkers(net.streets[i])) AddStreet(static_cast<int>(i));
        }
        for (const StreetRun& run : plan.Layout().runs) AddPosts(PropsAlong(run, plan.Layout()), run.quarter);
        for (const CityBlock& block : plan.Layout().blocks) AddPostsIn(block);
        for (const auto& [who, spots] : plan.people) {
            for (const PlanSpot& spot : spots)
                AddPost(OnGround(spot.at, spot.height), Quat::Euler(0, spot.heading, 0), {who});
        }
        return std::move(points);
    }

private:
    /// Where one steps onto an arm's pavements, as seen by who leaves the junction. Without pavements they are the
    /// same.
    struct Sides {
        int left, right;
    };

    int Add(Vec3 at, bool spawner) {
        RoadPoint point;
        point.Spawner = spawner;
        point.Parking = false;
        point.Point = at;
        points.push_back(std::move(point));
        return static_cast<int>(points.size()) - 1;
    }
    void Link(int a, int b) {
        if (a == b) return;
        points[a].LinkedPointIndexes.push_back(b);
        points[b].LinkedPointIndexes.push_back(a);
    }

    void AddCorners(const Junction& junction) {
        std::vector<const Arm*> arms;
        for (const Arm& arm : junction.arms) {
            const CityStreet& street = net.StreetOf(arm);
            if (!IsForWalkers(street)) continue;
            const float away = arm.reach + StreetNet::ZebraGap + StreetNet::ZebraDepth / 2;
            const float aside = WalkAside(street, junction.hasLights);
            const auto place = [&](float side) {
                return net.PlaceOn(arm, away, side * aside) + Vec3(0, KerbHeight, 0);
            };
            const int left = Add(place(-1), false);
            sides[&arm] = {left, aside > 0 ? Add(place(1), false) : left};
            if (!street.kind.HasTraffic() || junction.HasZebraOver(street)) Link(left, sides[&arm].right);
            arms.push_back(&arm);
        }
        for (size_t i = 0; i < arms.size(); ++i) JoinCorner(*arms[i], *arms[(i + 1) % arms.size()]);
    }

    /// Away from the junction, where one steps onto a pavement: before that the street may bend.
    Vec3 AwayOn(const Arm& arm, int step) const {
        const CityStreet& street = net.StreetOf(arm);
        return street.Along(street.DistanceOf(points[step].Point)) * static_cast<float>(arm.way);
    }
    /// From the right side of one arm to the left side of the next one clockwise.
    void JoinCorner(const Arm& arm, const Arm& next) {
        if (&arm == &next) return;  // cars go on where people don't, as into a tunnel
        const int from = sides[&arm].right, to = sides[&next].left;
        const Vec3 away = AwayOn(arm, from), nextAway = AwayOn(next, to);
        const float between = WrapAngle(HeadingOf(nextAway) - HeadingOf(away));
        const auto corner = Meet(points[from].Point, away, points[to].Point, nextAway);
        if (between > PassesStraight || !corner) return Link(from, to);
        const int middle = Add(*corner, false);
        Link(from, middle);
        Link(middle, to);
    }

    void AddStreet(int index) {
        const CityStreet& street = net.streets[index];
        const auto stops = net.StopsOf(index, [](const Junction&) { return true; });
        if (stops.empty()) return;
        if (stops.front().back) AddEnd(street, *stops.front().back, 0);
        for (size_t i = 0; i + 1 < stops.size(); ++i) {
            const Arm &from = *stops[i].on, &to = *stops[i + 1].back;
            AddPavement(street, 1, sides[&from].right, sides[&to].left);
            if (WalkAside(street) > 0) AddPavement(street, -1, sides[&from].left, sides[&to].right);
        }
        if (stops.back().on) AddEnd(street, *stops.back().on, street.Length());
    }

    void AddPavement(const CityStreet& street, float side, int from, int to) {
        const float start = street.DistanceOf(points[from].Point), end = street.DistanceOf(points[to].Point);
        std::vector<float> corners = street.Corners(Min(start, end), Max(start, end));
        if (start > end) std::ranges::reverse(corners);
        const auto add = [&](float at) {
            const bool isStrolledOn = street.record.kind != StreetType::road;  // a shoulder is nobody's promenade
            const int next = Add(street.At(at, side * WalkAside(street)) + Vec3(0, KerbHeight, 0), isStrolledOn);
            Link(from, next);
            from = next;
        };
        for (size_t corner = 0; corner + 1 < corners.size(); ++corner) {
            if (corner > 0) add(corners[corner]);
            const float way = corners[corner + 1] - corners[corner];
            const int pieces = std::max(1, RoundToInt(std::fabs(way) / Step));
            for (int i = 1; i < pieces; ++i)
                add(corners[corner] + way * static_cast<float>(i) / static_cast<float>(pieces));
        }
        Link(from, to);
    }
    /// Where a street ends at nothing, people turn round.
    void AddEnd(const CityStreet& street, const Arm& arm, float at) {
        const float margin = street.HalfWidth();
        const int end = Add(street.At(Clamp(at, margin, street.Length() - margin)) + Vec3(0, KerbHeight, 0), false);
        const float right = at > 0 ? 1 : -1;
        AddPavement(street, right, sides[&arm].right, end);
        if (sides[&arm].right != sides[&arm].left) AddPavement(street, -right, sides[&arm].left, end);
    }

    /// Where there are houses, they decide what else finds room.
    void AddPostsIn(const CityBlock& block) {
        const CityLayout& layout = plan.Layout();
        const bool isOpen =
            block.kind == BlockKind::sand || block.kind == BlockKind::park || block.kind == BlockKind::square;
        const std::vector<CityProp> things =
            isOpen ? PropsIn(block, layout, ReservedIn(block, layout)) : StallsIn(block, layout);
        AddWaysOver(block, things);
        AddPosts(things, block.quarter);
    }
    void AddWaysOver(const CityBlock& block, const std::vector<CityProp>& things) {
        constexpr float FromPavement = 3.5f, CloseUp = 0.4f;  // m
        const Polygons beside = block.area.Wider(FromPavement);
        std::vector<int> indexes;
        std::vector<Vec2> pavements;
        for (size_t i = 0; i < points.size(); ++i) {
            const Vec2 place = FromAbove(points[i].Point);
            const bool isLevel = std::fabs(points[i].Point.y - block.SurfaceAt(place)) < KerbHeight;
            if (points[i].IsGuard || !isLevel || !beside.Contains(place)) continue;
            indexes.push_back(static_cast<int>(i));
            pavements.push_back(place);
        }
        const auto pointAt = [&](Vec2 place) {
            for (const int each : indexes) {
                if (FromAbove(points[each].Point) == place) return each;
            }
            return indexes.emplace_back(Add(OnGround(place, block.SurfaceAt(place)), true));
        };
        for (const SquareWay& way : WaysOver(block, plan.Layout(), things, pavements)) {
            const int to = pointAt(way.to);
            if (way.leadsToSight) points[to].ReachRadius = CloseUp;
            Link(pointAt(way.from), to);
        }
    }
    /// Who stands or sits there all day long: on benches, behind stalls, at bus stops.
    void AddPosts(const std::vector<CityProp>& things, const Quarter* quarter) {
        if (!quarter) return;
        for (const CityProp& thing : things) {
            const auto* const posts = plan.posts.Find(thing.model);
            if (!posts) continue;
            for (const PostRecord& post : *posts) {
                const bool isTaken = !quarter->guards.empty();  // they stand beside it
                const Quat facing = Quat::Euler(0, thing.heading, 0);
                const Vec2 place = isTaken ? Vec2(post.at.x < 0 ? -1.4f : 1.4f, 0) : post.at;
                AddPost(thing.at + facing * OnGround(place), facing * Quat::Euler(0, post.turn, 0),
                        isTaken ? quarter->guards : post.who);
            }
        }
    }
    void AddPost(Vec3 at, Quat rotation, const std::vector<std::string>& who) {
        RoadPoint& point = points.emplace_back();
        point.Parking = false;
        point.IsGuard = true;
        point.Point = at;
        point.Rotation = rotation;
        point.NPCsTypes = who;
    }

    const CityPlan& plan;
    const StreetNet& net;
    std::vector<RoadPoint> points;
    std::map<const Arm*, Sides> sides;
};

}  // namespace

std::vector<RoadPoint> WalkerRoads(const CityPlan& plan) { return WalkerRoadBuilder(plan).Build(); }

}  // namespace Vontra::Zan::Mission::City
