#include "world/city/CityBlocks.h"

#include <algorithm>
#include <stdexcept>

#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr int TerracesOnSlope = 5;
constexpr float Smallest = 100;    // m²; what is left over besides is paved
constexpr float RoofFrom = 5.5f;   // m: ramps that lead higher stand inside their block
constexpr float Narrowest = 1.5f;  // m; thinner remains aren't land

bool DividesBlocks(const CityStreet& street) {
    switch (street.record.kind) {
        case StreetType::line:
        case StreetType::tunnel:
        case StreetType::track:
        case StreetType::runway:
            return false;
        case StreetType::alley:
            return std::ranges::all_of(street.Path(), [](Vec3 at) { return at.y < RoofFrom; });
        default:
            return true;
    }
}

Polygons Join(const ByName<Shape>& shapes) {
    std::vector<Outline> outlines;
    for (const auto& [name, shape] : shapes) outlines.push_back(shape.shape);
    return Polygons(outlines);
}

/// Somewhere well inside.
Vec2 InnerPoint(const Polygons& area) {
    const std::vector<Trapezoid> pieces = area.Divide();
    const auto isSmaller = [](const Trapezoid& a, const Trapezoid& b) { return a.Area() < b.Area(); };
    const Trapezoid& piece = *std::ranges::max_element(pieces, isSmaller);
    return {(piece.lowLeft + piece.lowRight + piece.highLeft + piece.highRight) / 4, (piece.low + piece.high) / 2};
}

}  // namespace

Polygons StreetsBetweenBlocks(const StreetNet& net) {
    std::vector<Outline> strips;
    for (const CityStreet& street : net.streets) {
        if (!DividesBlocks(street)) continue;
        const Polygons strip = Polygons::Line(street.Middle(0, street.Length()), street.WholeWidth());
        strips.insert(strips.end(), strip.Outlines().begin(), strip.Outlines().end());
    }
    for (const Junction& junction : net.junctions) {
        const Outline corner = net.CornerOf(junction, true);
        if (!corner.empty() && std::fabs(junction.at.y) < 1) strips.push_back(corner);
    }
    return Polygons(strips);
}

Polygons WaterOf(const CityPlan& plan) { return Join(plan.water); }
Polygons RockOf(const CityPlan& plan, const StreetNet& net) {
    std::vector<Outline> crossings;  // on the hill too
    for (const Junction& junction : net.junctions) crossings.push_back(net.CornerOf(junction, true));
    std::erase_if(crossings, [](const Outline& each) { return each.empty(); });
    const Polygons rock = Join(plan.rock) - StreetsBetweenBlocks(net) - Polygons(crossings);
    return rock.Wider(-Narrowest / 2).Wider(Narrowest / 2);
}

const std::vector<CityBlock>& BlocksOf(const CityPlan& plan) { return plan.Layout().blocks; }

const CityBlock* BlockAt(const CityPlan& plan, Vec2 at) {
    for (const CityBlock& block : BlocksOf(plan)) {
        if (block.bounds.Contains(at) && block.area.Contains(at)) return &block;
    }
    return nullptr;
}

Vec3 OnOpenGround(const CityPlan& plan, Vec2 at) {
    if (const CityBlock* const block = BlockAt(plan, at)) return OnGround(at, block->SurfaceAt(at));
    const Quarter* const quarter = plan.QuarterAt(at);
    return OnGround(at, quarter ? quarter->ground : 0);
}

PlanBox BoundsOf(const Polygons& area) {
    PlanBox box{{1e9f, 1e9f}, {-1e9f, -1e9f}};
    for (const Outline& outline : area.Outlines()) {
        for (const Vec2 point : outline) {
            box.low = {Min(box.low.x, point.x), Min(box.low.y, point.y)};
            box.high = {Max(box.high.x, point.x), Max(box.high.y, point.y)};
        }
    }
    return box;
}

float CityBlock::HeightAt(Vec2 at) const {
    if (terraces == 0) return height;
    const auto count = static_cast<float>(terraces);
    const float share = Clamp((at.x - bounds.low.x) / (bounds.high.x - bounds.low.x), 0.0f, 0.999f);
    return height * (std::floor(share * count) + 0.5f) / count;
}

float CityBlock::SurfaceAt(Vec2 at) const { return HeightAt(at) + (IsFlush() ? 0 : CityStreet::KerbHeight); }

bool CityBlock::IsFlush() const {
    return quarter->kind == BlockKind::sand || kind == BlockKind::sand || kind == BlockKind::rocks ||
           kind == BlockKind::wood;
}

std::vector<CityBlock> FindBlocks(const CityPlan& plan, const StreetNet& net) {
    const float half = plan.size / 2;
    const Polygons world = Polygons::Rectangle({-half, -half}, {half, half});
    const Polygons land = world - StreetsBetweenBlocks(net) - WaterOf(plan) - Join(plan.rock);
    std::vector<CityBlock> blocks;
    for (Polygons& piece : land.Wider(-Narrowest / 2).Wider(Narrowest / 2).Pieces()) {
        CityBlock block;
        const Vec2 inside = InnerPoint(piece);
        block.quarter = plan.QuarterAt(inside);
        if (!block.quarter) throw std::runtime_error("a block of the city lies in no quarter");
        block.kind = piece.Area() < Smallest ? BlockKind::square : block.quarter->kind;
        for (const auto& [name, record] : plan.blocks) {
            if (!piece.Contains(record.at)) continue;
            block.name = name;
            block.record = &record;
            block.kind = record.kind;
        }
        block.height = block.quarter->ground;
        if (block.height > 0 && block.kind == BlockKind::houses) block.terraces = TerracesOnSlope;
        block.area = std::move(piece);
        block.bounds = BoundsOf(block.area);
        block.seed = static_cast<int>(blocks.size()) + 1;
        blocks.push_back(std::move(block));
    }
    return blocks;
}

}  // namespace Vontra::Zan::Mission::City
