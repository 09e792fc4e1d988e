#include "world/city/scenery/BlockMarks.h"

#include <algorithm>

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/scenery/GroundBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float Slab = 6, Joint = 0.2f, Border = 0.9f, Mown = 4;
constexpr float Bay = CityPlan::BayWidth, BayLength = CityPlan::BayLength, BayLine = 0.14f;
constexpr float PathInset = 8, LongEnoughForExit = 24;
constexpr float Layer = 0.012f;  // between what lies on each other

class BlockMarksBuilder {
public:
    BlockMarksBuilder(const CityBlock& block, const CityLayout& layout)
        : block(block),
          layout(layout),
          look(*block.quarter->look),
          ground(GroundColor(block, look)),
          inside(block.area.Wider(-0.6f)),
          height(block.SurfaceAt(block.bounds.Middle())),
          chance(static_cast<uint64_t>(block.seed)) {}

    Model Build() {
        switch (block.kind) {
            case BlockKind::square:
            case BlockKind::towers:
                AddSlabs();
                break;
            case BlockKind::park:
            case BlockKind::villas:
                AddLawn();
                break;
            case BlockKind::sand:
            case BlockKind::wood:
            case BlockKind::rocks:
            case BlockKind::yard:
            case BlockKind::houses:
            case BlockKind::sheds:
                AddPatches();
                break;
            default:
                break;
        }
        AddPaths();
        for (const PlanBox& box : layout.plan.parking) {
            if (block.area.Contains(box.Middle())) AddCarPark(box);
        }
        return builder.Finish();
    }

private:
    /// What of a strip lies on the block.
    void Band(unsigned char paint, Vec2 low, Vec2 high) {
        for (const Trapezoid& piece : (inside & Polygons::Rectangle(low, high)).Divide()) {
            const float left = Max(piece.lowLeft, piece.highLeft), right = Min(piece.lowRight, piece.highRight);
            const Vec2 size(right - left, piece.high - piece.low);
            if (size.x < 0.1f || size.y < 0.1f) continue;
            builder.Plate(paint, size, OnGround({(left + right) / 2, (piece.low + piece.high) / 2}, height));
        }
    }
    void Stripe(unsigned char paint, Vec2 from, Vec2 to, float width, float above) {
        builder.Stripe(paint, OnGround(from, height + above), OnGround(to, height + above), width);
    }

    void AddSlabs() {
        const unsigned char dark = builder.AddPaint('D', Lerp(ground, Color(0, 0, 0), 0.12f));
        const Vec2 low = block.bounds.low, high = block.bounds.high;
        for (float x = std::ceil(low.x / Slab) * Slab; x < high.x; x += Slab)
            Band(dark, {x - Joint / 2, low.y}, {x + Joint / 2, high.y});
        for (float z = std::ceil(low.y / Slab) * Slab; z < high.y; z += Slab)
            Band(dark, {low.x, z - Joint / 2}, {high.x, z + Joint / 2});
        const Polygons edge = block.area.Wider(-2);
        for (const Outline& outline : edge.Outlines()) {
            for (size_t i = 0; i < outline.size(); ++i)
                Stripe(dark, outline[i], outline[(i + 1) % outline.size()], Border, Layer);
        }
    }
    void AddLawn() {
        const unsigned char light = builder.AddPaint('L', Lerp(ground, Color(1, 1, 0.8f), 0.09f));
        for (float z = std::ceil(block.bounds.low.y / Mown) * Mown; z < block.bounds.high.y; z += 2 * Mown)
            Band(light, {block.bounds.low.x, z}, {block.bounds.high.x, z + Mown});
    }
    void AddPaths() {
        const std::vector<ParkPath> paths = PathsIn(block);
        if (paths.empty()) return;
        const unsigned char gravel = builder.AddPaint('G', Color::Hex(0xd9c79c));
        for (const ParkPath& path : paths) {
            const Vec2 more = (path.to - path.from).Normalized() * (ParkPath::Width / 2);
            Stripe(gravel, path.from - more, path.to + more, ParkPath::Width, Layer);
        }
        constexpr float Place = 2 * ParkPath::PlaceRadius;
        builder.Cylinder(gravel, {Place, 0.03f, Place}, OnGround(paths.front().from, height));
    }
    /// An octagon, put together from four stripes.
    void Patch(unsigned char paint, Vec2 at, float radius, float turn) {
        constexpr float Side = 0.414f;  // of the distance between two sides
        for (int i = 0; i < 4; ++i) {
            const Vec2 reach = FromAbove(DirectionOf(turn + 45 * static_cast<float>(i))) * radius;
            Stripe(paint, at - reach, at + reach, 2 * radius * Side, 0);
        }
    }
    bool IsOnTrack(Vec2 at, float radius) const {
        return std::ranges::any_of(layout.pieces, [&](const StreetPiece& piece) {
            return piece.street->IsTrack() && piece.Strip(piece.street->kind.width + 2.3f * radius).Contains(at);
        });
    }
    /// Nothing that grows, is walked on or driven over has one colour.
    void AddPatches() {
        const unsigned char paints[] = {builder.AddPaint('D', Lerp(ground, Color::Hex(0x6a5030), 0.09f)),
                                        builder.AddPaint('L', Lerp(ground, Color(1, 1, 1), 0.1f))};
        constexpr float AreaForOne = 170;  // m²
        const int count = static_cast<int>(block.area.Area() / AreaForOne);
        for (int i = 0; i < count; ++i) {
            const Vec2 at(chance.Range(block.bounds.low.x, block.bounds.high.x),
                          chance.Range(block.bounds.low.y, block.bounds.high.y));
            const float radius = chance.Range(1.5f, 5.5f), turn = chance.Range(0.0f, 45.0f);
            if (IsOnTrack(at, radius)) continue;
            const bool fits =
                std::ranges::all_of(std::initializer_list<Vec2>{{radius, 0}, {-radius, 0}, {0, radius}, {0, -radius}},
                                    [&](Vec2 away) { return block.area.Contains(at + away * 1.2f); });
            if (fits) Patch(paints[i % 2], at, radius, turn);
        }
    }
    /// Two rows of bays with the way in between.
    void AddCarPark(const PlanBox& box) {
        const unsigned char asphalt = builder.AddPaint('R', Lerp(look.road, Color(1, 1, 1), 0.08f));
        const unsigned char white = builder.AddPaint('W', look.marks);
        const Vec2 size = box.high - box.low;
        builder.Plate(asphalt, size + Vec2(1.2f, 1.2f), OnGround(box.Middle(), height + Layer));
        const bool isAlongX = size.x > size.y;
        const float length = isAlongX ? size.x : size.y, depth = isAlongX ? size.y : size.x;
        const auto place = [&](float at, float aside) {
            return box.low + (isAlongX ? Vec2(at, aside) : Vec2(aside, at));
        };
        for (int i = 0; i <= static_cast<int>(length / Bay); ++i) {
            const float at = static_cast<float>(i) * Bay;
            Stripe(white, place(at, 0), place(at, BayLength), BayLine, 2 * Layer);
            Stripe(white, place(at, depth - BayLength), place(at, depth), BayLine, 2 * Layer);
        }
    }

    const CityBlock& block;
    const CityLayout& layout;
    const StreetLook& look;
    const Color ground;
    const Polygons inside;
    const float height;
    Random chance;
    ModelBuilder builder{"marks"};
};

}  // namespace

float ParkPath::DistanceTo(Vec2 point) const {
    const Vec2 way = to - from, away = point - from;
    const float share = Clamp01((way.x * away.x + way.y * away.y) / (way.x * way.x + way.y * way.y));
    return Distance(from + way * share, point);
}

/// From a place in the middle to each side, and round the park.
std::vector<ParkPath> PathsIn(const CityBlock& block) {
    constexpr float Smallest = 1400;  // m²
    if (block.kind != BlockKind::park || block.area.Area() < Smallest) return {};
    const Polygons ring = block.area.Wider(-PathInset);
    const Vec2 middle = block.bounds.Middle();
    if (ring.IsEmpty() || !ring.Contains(middle)) return {};
    const Outline& outline = ring.Outlines().front();
    std::vector<ParkPath> paths;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 from = outline[i], to = outline[(i + 1) % outline.size()], way = to - from;
        if (way.Length() < LongEnoughForExit) continue;
        const Vec2 outwards = Vec2(way.y, -way.x).Normalized();
        paths.push_back({middle, (from + to) / 2 + outwards * (PathInset - 1)});
    }
    if (paths.empty()) return {};
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
        if (Distance(from, to) > 1) paths.push_back({from, to});
    }
    return paths;
}

Model BuildBlockMarks(const CityBlock& block, const CityLayout& layout) {
    return BlockMarksBuilder(block, layout).Build();
}

}  // namespace Vontra::Zan::Mission::City
