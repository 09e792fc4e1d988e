#include "world/city/scenery/BlockHouses.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/scenery/GroundBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float Narrowest = 12, Widest = 22, SmallestGap = 7;  // of houses, and of what one fits into
constexpr float Probe = 1, Inset = 0.15f;
constexpr float GateWidth = 4, GateHeight = 4.2f, LongEnoughForGate = 44, Storey = 3.2f;
constexpr float SameSide = 22;                       // degrees that a side may bend from edge to edge
constexpr float LargeGarden = 19, SmallGarden = 13;  // before a villa
constexpr float TowerWidth = 25, BetweenTowers = 15;

float LengthOf(const Outline& line) {
    float length = 0;
    for (size_t i = 1; i < line.size(); ++i) length += Distance(line[i - 1], line[i]);
    return length;
}

Footprint FootprintOf(const PlanHouse& house) {
    return Footprint::Behind(house.at, DirectionOf(house.heading), house.width + 1, house.depth + 1);
}

}  // namespace

float PlacedHouse::Heading() const { return HeadingOf(looks * -1); }

Footprint PlacedHouse::Pool() const {
    const bool isLarge = garden == LargeGarden;
    const Vec3 place = isLarge ? Vec3(-3.5f, 0, -13) : Vec3(-2.31f, 0, -6.9f);
    const Vec2 half = isLarge ? Vec2(7.8f, 3.8f) : Vec2(4.84f, 2.28f);
    return {FromAbove(at + Quat::Euler(0, Heading(), 0) * place), FromAbove(RightOf(looks)), half};
}

Model PlacedHouse::Build() const {
    if (isGate) return BuildPlain();
    Random chance(static_cast<uint64_t>(seed));
    return house.Build(chance);
}

Model PlacedHouse::BuildPlain() const {
    if (!isGate) return house.BuildPlain();
    ModelBuilder builder("gate");
    const unsigned char wall = builder.AddPaint('P', house.wall), trim = builder.AddPaint('A', house.trim);
    const float height = house.Height() - GateHeight;
    const Vec3 foot(0, GateHeight, house.depth / 2), size(house.width, height, house.depth);
    builder.Wall(wall, size, foot, {house.width / 2, Storey}, house.style.glass);
    builder.Box(trim, {house.width, 0.3f, house.depth + 0.3f}, foot - Vec3(0, 0.03f, 0));
    builder.Box(trim, {house.width + 0.4f, 0.3f, house.depth + 0.4f}, foot + Vec3(0, height - 0.28f, 0));
    builder.Solid(size, foot);
    return builder.Finish();
}

Polygons PoolsIn(const CityBlock& block, const CityLayout& layout) {
    std::vector<Outline> pools;
    if (block.kind != BlockKind::villas) return {};
    for (const PlacedHouse& house : BlockHouses(layout, block).Build()) {
        const auto corners = house.Pool().Corners();
        pools.emplace_back(corners.begin(), corners.end());
    }
    return Polygons(pools);
}

Vec2 BlockHouses::Side::At(float distance) const {
    for (size_t i = 1; i < line.size(); ++i) {
        const float piece = Distance(line[i - 1], line[i]);
        if (distance <= piece || i + 1 == line.size())
            return line[i - 1] + (line[i] - line[i - 1]) * (distance / piece);
        distance -= piece;
    }
    return line.front();
}

BlockHouses::BlockHouses(const CityLayout& layout, const CityBlock& block)
    : layout(layout),
      block(block),
      look(*block.quarter->look),
      chance(static_cast<uint64_t>(block.seed)),
      depth(block.quarter->depth) {
    const std::vector<int>& own =
        block.record && !block.record->storeys.empty() ? block.record->storeys : block.quarter->storeys;
    if (own.size() == 2) fewest = own[0], most = own[1];
    taken = ReservedIn(block, layout);
}

std::vector<Footprint> ReservedIn(const CityBlock& block, const CityLayout& layout) {
    std::vector<Footprint> taken;
    const auto reserve = [&](const Footprint& place) {
        if (block.bounds.Wider(30).Contains(place.middle)) taken.push_back(place);
    };
    for (const auto* list : {&layout.plan.houses, &layout.plan.landmarks, &layout.plan.buildings}) {
        for (const auto& [name, house] : *list) reserve(FootprintOf(house));
    }
    for (const auto& [name, building] : layout.plan.buildings) {
        const Vec3 ahead = DirectionOf(building.heading);
        constexpr float Length = CityPlan::Forecourt;
        reserve(Footprint::Behind(building.at + FromAbove(ahead) * Length, ahead, building.width, Length));
    }
    for (const auto& [name, spot] : layout.plan.metro) {
        reserve(
            Footprint::Behind(spot.at + FromAbove(DirectionOf(spot.heading)) * 7, DirectionOf(spot.heading), 6, 13));
    }
    for (const auto& [name, camp] : layout.plan.camps) reserve({camp.at, {1, 0}, {8, 8}});
    for (const auto& [name, arena] : layout.plan.arenas) reserve({arena.at, {1, 0}, Vec2(arena.radius, arena.radius)});
    for (const PlanBox& box : layout.plan.parking) reserve({box.Middle(), {1, 0}, (box.high - box.low) / 2});
    return taken;
}

std::vector<PlacedHouse> BlockHouses::Build() {
    if (block.kind == BlockKind::towers) AddTowers();
    const bool hasVillas = block.kind == BlockKind::villas;
    if (!hasVillas && block.kind != BlockKind::houses && block.kind != BlockKind::sheds) return std::move(houses);
    FindSides();
    if (hasVillas) {
        for (const Side& side : sides) AddVillas(side, 54, 36, LargeGarden);
        for (const Side& side : sides) AddVillas(side, 32, 27, SmallGarden);  // where there is no room for a large one
        return std::move(houses);
    }
    int gates = 2;
    for (const Side& side : sides) {
        const bool hasGate = gates > 0 && side.length > LongEnoughForGate && block.kind == BlockKind::houses;
        AddRow(side, hasGate);
        gates -= hasGate;
    }
    return std::move(houses);
}

/// The longest first: they take the corners.
void BlockHouses::FindSides() {
    const Outline& edge = block.Edge();
    const auto way = [&](size_t i) { return (edge[(i + 1) % edge.size()] - edge[i % edge.size()]).Normalized(); };
    const auto bends = [&](size_t i) {
        return std::fabs(DeltaAngle(HeadingOf(OnGround(way(i + edge.size() - 1))), HeadingOf(OnGround(way(i))))) >
               SameSide;
    };
    size_t first = 0;
    while (first < edge.size() && !bends(first)) ++first;
    if (first == edge.size()) first = 0;
    for (size_t i = 0; i < edge.size(); ++i) {
        const size_t at = first + i;
        if (sides.empty() || bends(at % edge.size())) sides.push_back({{edge[at % edge.size()]}});
        sides.back().line.push_back(edge[(at + 1) % edge.size()]);
    }
    for (Side& side : sides) {
        side.length = LengthOf(side.line);
        side.hasStreet = HasStreetBefore(side);
    }
    std::erase_if(sides, [](const Side& side) { return !side.hasStreet || side.length < SmallestGap; });
    std::ranges::stable_sort(sides, std::greater(), &Side::length);
}

/// Towards alleys and drains houses show their backs.
bool BlockHouses::HasStreetBefore(const Side& side) const {
    const Vec2 from = side.At(side.length / 2 - 0.5f), to = side.At(side.length / 2 + 0.5f);
    const Vec3 outside = OnGround((from + to) / 2) + RightOf(OnGround((to - from).Normalized())) * 2;
    return std::ranges::any_of(layout.net.streets, [&](const CityStreet& street) {
        if (!street.kind.HasTraffic() && street.record.kind != StreetType::walk &&
            street.record.kind != StreetType::steps)
            return false;
        if (street.record.kind == StreetType::tunnel) return false;
        return street.AwayFrom(outside) < street.HalfWidth() + street.kind.pavement;
    });
}

/// Where the side bends inwards, a straight front stands back, not on the pavement.
Vec2 BlockHouses::FrontOf(const Side& side, float from, float to) const {
    const Vec2 a = side.At(from), b = side.At(to), inwards = FromAbove(RightOf(OnGround((b - a).Normalized()))) * -1;
    float back = 0;
    for (float at = from + 1; at < to; at += 1) {
        const Vec2 bend = side.At(at) - a;
        back = Max(back, bend.x * inwards.x + bend.y * inwards.y);
    }
    return (a + b) / 2 + inwards * back;
}

Footprint BlockHouses::Place(const Side& side, float from, float to, float houseDepth) const {
    const Vec2 a = side.At(from), b = side.At(to);
    return Footprint::Behind(FrontOf(side, from, to), RightOf(OnGround((b - a).Normalized())), Distance(a, b),
                             houseDepth);
}

bool BlockHouses::IsFree(const Footprint& place) const {
    const Footprint smaller{place.middle, place.along, place.half - Vec2(Inset, Inset)};
    for (const Vec2 corner : smaller.Corners()) {
        if (!block.area.Contains(corner)) return false;
    }
    return std::ranges::none_of(taken, [&](const Footprint& each) { return each.Overlaps(smaller); });
}

/// Finds out where there is room, and closes each gap with houses side by side.
void BlockHouses::AddRow(const Side& side, bool hasGate) {
    const float gateStart = (side.length - GateWidth) / 2, gateEnd = gateStart + GateWidth;
    bool gateIsThere = false;
    int holders = 0;  // houses beside the gate, without which it would hang in the air
    const auto fill = [&](float start, float end) {
        holders += end - start > SmallestGap && (end == gateStart || start == gateEnd);
        FillRow(side, start, end);
    };
    float from = -1;
    for (float at = 0; at < side.length + Probe; at += Probe) {
        const float end = Min(at + Probe, side.length);
        const bool isGate = hasGate && at + Probe > gateStart && at < gateEnd;
        const bool isFree = end - at > 0.1f && IsFree(Place(side, at, end, depth));
        if (isGate && isFree) gateIsThere = true;
        if (isFree && !isGate) {
            if (from < 0) from = at;
            continue;
        }
        if (from >= 0) fill(from, isGate ? gateStart : Min(at, side.length));
        from = -1;
        if (isGate) at = gateEnd - Probe;
    }
    if (gateIsThere && holders == 2) AddHouse(side, gateStart, gateEnd, true);
}

void BlockHouses::FillRow(const Side& side, float from, float to) {
    const float scale = block.kind == BlockKind::sheds ? 1.7f : depth < 14 ? 0.8f : 1;
    while (to - from > SmallestGap) {
        const float left = to - from;
        float width = chance.Range(Narrowest, Widest) * scale;
        if (left - width < Narrowest * scale) width = left > Widest * scale * 1.3f ? left / 2 : left;
        AddHouse(side, from, from + width, false);
        from += width;
    }
}

void BlockHouses::AddHouse(const Side& side, float from, float to, bool isGate) {
    const Footprint place = Place(side, from, to, depth);
    if (!isGate) taken.push_back(place);
    const Vec2 a = side.At(from), b = side.At(to);
    PlacedHouse placed;
    placed.house = isGate ? houses.back().house : Design();
    placed.house.width = place.half.x * 2;
    placed.house.depth = depth;
    if (isGate) placed.house.storeys = fewest;
    placed.looks = RightOf(OnGround((b - a).Normalized()));
    const Vec2 inner = FromAbove(placed.looks) * -1;  // of two terraces it stands on the lower one
    placed.at = OnGround(FrontOf(side, from, to), Min(block.SurfaceAt(a + inner), block.SurfaceAt(b + inner)));
    placed.seed = chance.Range(1, 1 << 20);
    placed.isGate = isGate;
    houses.push_back(std::move(placed));
}

/// Each on its own lawn.
void BlockHouses::AddVillas(const Side& side, float lawnWidth, float lawnDepth, float garden) {
    constexpr float VillaWidth = 17, VillaDepth = 9;  // m
    for (float from = 3; from + lawnWidth < side.length; from += 2) {
        const Footprint lawn = Place(side, from, from + lawnWidth, lawnDepth);
        if (!IsFree(lawn)) continue;
        taken.push_back(lawn);
        const Vec2 a = side.At(from), b = side.At(from + lawnWidth);
        PlacedHouse placed;
        placed.house.width = VillaWidth;
        placed.house.depth = VillaDepth;
        placed.house.storeys = 1;
        placed.house.wall = placed.house.base = Color::Hex(0xf7f4ec);
        placed.looks = RightOf(OnGround((b - a).Normalized()));
        placed.at = OnGround((a + b) / 2, block.SurfaceAt((a + b) / 2)) - placed.looks * garden;
        placed.isVilla = true;
        placed.garden = garden;
        houses.push_back(std::move(placed));
        from += lawnWidth;
    }
}

House BlockHouses::Design() { return look.Design(chance, fewest, most); }

/// On a grid along the longest edge, so that one can walk and drive between them.
void BlockHouses::AddTowers() {
    const Outline& edge = block.Edge();
    Vec2 along(1, 0);
    float longest = 0;
    for (size_t i = 0; i < edge.size(); ++i) {
        const Vec2 way = edge[(i + 1) % edge.size()] - edge[i];
        if (way.Length() <= longest) continue;
        longest = way.Length();
        along = way.Normalized();
    }
    const Vec2 across(-along.y, along.x), middle = block.bounds.Middle();
    const float interval = TowerWidth + BetweenTowers;
    for (int row = -4; row <= 4; ++row) {
        for (int column = -4; column <= 4; ++column) {
            const Vec2 at = middle + along * ((static_cast<float>(column) + 0.5f) * interval) +
                            across * ((static_cast<float>(row) + 0.5f) * interval);
            const float width = chance.Range(TowerWidth - 4, TowerWidth + 3);
            const Footprint place{at, along, Vec2(width, width) / 2};
            const Footprint withSpace{at, along, place.half + Vec2(4, 4)};
            if (!IsFree(withSpace)) continue;
            taken.push_back(place);
            PlacedHouse placed;
            placed.house = Design();
            placed.house.width = placed.house.depth = width;
            placed.looks = OnGround(chance.Share() < 0.5f ? across : -across);
            placed.at = OnGround(at, block.SurfaceAt(at)) + placed.looks * (width / 2);
            placed.seed = chance.Range(1, 1 << 20);
            houses.push_back(std::move(placed));
        }
    }
}

}  // namespace Vontra::Zan::Mission::City
