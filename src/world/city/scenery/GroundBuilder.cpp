#include "world/city/scenery/GroundBuilder.h"

#include <algorithm>
#include <utility>

#include "engine/math/Scalar.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/RockWalls.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float KerbHeight = CityStreet::KerbHeight, KerbWidth = 0.3f, CornerRadius = 4;
constexpr float Margin = 16;           // round a patch, for the corners that lie on its edge
constexpr float RoofThickness = 1.2f;  // of what lies over hollows
constexpr float Headroom = 3;          // between ground and bed, or they are one
constexpr float TunnelHeight = 6;
constexpr float SolidDepth = 1, SeenDepth = 0.4f;
constexpr float Overlap = 0.05f, BelowSlope = 0.2f;  // of a street's pieces
constexpr float Seam = 0.01f;                        // by which solids overlap, so that nobody falls between them

Polygons ToPolygons(const PlanBox& box) { return Polygons::Rectangle(box.low, box.high); }

Color Darker(Color color, float by) { return Lerp(color, Color(0, 0, 0), by); }

/// Of a drain, and of the ramps that end in it.
bool IsBed(const StreetPiece& piece) {
    const bool isFoot = piece.street->IsOnFoot() && piece.start < -1;
    return piece.IsLevel() && (piece.street->record.kind == StreetType::drain || isFoot);
}

}  // namespace

Color GroundColor(const CityBlock& block, const StreetLook& look) {
    switch (block.kind) {
        case BlockKind::park:
        case BlockKind::villas:
            return Color::Hex(0x7fb356);
        case BlockKind::wood:
            return Color::Hex(0x6f9a4e);
        case BlockKind::sand:
            return look.ground;
        case BlockKind::rocks:
            return Color::Hex(0xc9b08a);
        case BlockKind::square:
        case BlockKind::towers:
            return Lerp(look.pavementColor, Color::Hex(0xf3ecdc), 0.4f);
        default:
            return Darker(look.pavementColor, 0.14f);
    }
}

Color FootwayColor(const StreetLook& look) { return Lerp(look.road, look.pavementColor, 0.7f); }
Color ShoulderColor(const StreetLook& look) { return Lerp(look.road, look.pavementColor, 0.5f); }

GroundBuilder::GroundBuilder(const CityLayout& layout, const PlanBox& box, const Quarter& quarter)
    : layout(layout),
      box(box),
      around(box.Wider(Margin)),
      quarter(quarter),
      look(*quarter.look),
      patch(ToPolygons(box)),
      nearby(ToPolygons(around)) {
    for (const Hollow& hollow : layout.hollows) {
        if (hollow.bounds.Overlaps(box.Wider(1))) hollows.push_back(&hollow);
    }
}

Model GroundBuilder::Build() {
    CollectStreets();
    AddJunctions();
    AddMedians();
    for (Level& level : levels) AddStreets(level);
    for (const CityBlock& block : layout.blocks) {
        if (block.bounds.Overlaps(box)) pools = pools + PoolsIn(block, layout);
    }
    return AddLand();
}

Model GroundBuilder::BuildPlain() {
    CollectStreets();
    const unsigned char road = AddColor(look.road);
    for (Level& level : levels) {
        const Polygons area = (level.road + level.kerbed + level.flush + level.onFoot - slopes) & patch;
        Paint(road, area, level.height);
        Lay(area, level.height, false);
        level.covered = area;
        taken = taken + area;
    }
    return AddLand();
}

/// All that lies round the streets.
Model GroundBuilder::AddLand() {
    AddBlocks();
    AddRock();
    AddRest();
    AddBeds();
    AddSolids();
    return builder.Finish();
}

GroundBuilder::Level& GroundBuilder::LevelAt(float height) {
    for (Level& level : levels) {
        if (std::fabs(level.height - height) < 0.1f) return level;
    }
    levels.emplace_back().height = height;
    return levels.back();
}

void GroundBuilder::CollectStreets() {
    for (const StreetPiece& piece : layout.pieces) {
        if (!piece.bounds.Overlaps(around) || piece.street->kind.above) continue;
        piece.IsLevel() ? CollectLevel(piece) : CollectSlope(piece);
    }
}

/// With more at both ends, so that nothing stays open between neighbours.
Polygons GroundBuilder::StripOf(StreetPiece piece, float more, float width) const {
    piece.from = Max(0, piece.from - more);
    piece.to = Min(piece.street->Length(), piece.to + more);
    return piece.Strip(width) & nearby;
}

void GroundBuilder::CollectLevel(const StreetPiece& piece) {
    constexpr float More = BelowSlope + Overlap;
    const CityStreet& street = *piece.street;
    const Polygons whole = StripOf(piece, More, street.WholeWidth());
    if (IsBed(piece)) {
        beds = beds + whole;  // it lies deep enough for bridges
    } else if (street.kind.HasTraffic()) {
        Level& level = LevelAt(piece.start);
        level.road = level.road + StripOf(piece, More, street.kind.width);
        Polygons& sides = street.HasKerb() ? level.kerbed : level.flush;
        sides = sides + whole;
    } else if (street.IsOnFoot()) {
        Level& level = LevelAt(piece.start);
        level.onFoot = level.onFoot + whole;
    }
}

void GroundBuilder::CollectSlope(const StreetPiece& piece) {
    constexpr float Highest = 11;  // m; what leads higher stands on pillars
    const CityStreet& street = *piece.street;
    const bool isDeep = street.record.kind == StreetType::drain || Min(piece.start, piece.end) < -1;
    if (isDeep) beds = beds + StripOf(piece, Overlap, street.WholeWidth());
    if (!isDeep && (Max(piece.start, piece.end) >= Highest || street.record.kind == StreetType::pier)) return;
    const auto goesOn = [&](float end) {
        return std::ranges::any_of(layout.pieces, [&](const StreetPiece& other) {
            return &other != &piece && other.street == &street && !other.IsLevel() &&
                   (std::fabs(other.from - end) < Overlap || std::fabs(other.to - end) < Overlap);
        });
    };
    StreetPiece shorter = piece;  // level ground reaches below its ends
    if (!goesOn(piece.from)) shorter.from += BelowSlope;
    if (!goesOn(piece.to)) shorter.to -= BelowSlope;
    slopes = slopes + (shorter.Strip(street.WholeWidth()) & nearby);
}

void GroundBuilder::AddJunctions() {
    for (const Junction& junction : layout.net.junctions) {
        if (!around.Contains(FromAbove(junction.at))) continue;
        const Outline road = layout.net.CornerOf(junction, false), whole = layout.net.CornerOf(junction, true);
        if (road.empty()) continue;
        Level& level = LevelAt(junction.at.y);
        level.road = level.road + (Polygons({road}) & nearby);
        if (!whole.empty()) level.kerbed = level.kerbed + (Polygons({whole}) & nearby);
    }
}

void GroundBuilder::AddMedians() {
    constexpr float HalfWidth = 1.2f, FromStopLine = 3;  // m
    for (const StreetRun& run : layout.runs) {
        const CityStreet& street = *run.street;
        const float from = run.fromLine + FromStopLine, to = run.toLine - FromStopLine;
        if (street.record.kind != StreetType::avenue || to - from < 2 * FromStopLine) continue;
        Level& level = LevelAt(street.At(from).y);
        const Polygons middle = Polygons::Line(street.Middle(from, to), HalfWidth);
        level.medians = level.medians + (middle.Wider(HalfWidth / 2, Polygons::Corners::Round) & nearby);
    }
}

void GroundBuilder::AddStreets(Level& level) {
    const Polygons open = patch - slopes;
    const Polygons road = level.road.Wider(CornerRadius).Wider(-CornerRadius, Polygons::Corners::Round) - level.medians;
    const Polygons kerb = (road.Wider(KerbWidth) - road) & level.kerbed & open;
    const Polygons pavement = (level.kerbed - road.Wider(KerbWidth)) & open;
    const Polygons shoulder = (level.flush - road - level.kerbed) & open;
    const Polygons onFoot = (level.onFoot - level.kerbed - road - level.flush) & open, middle = road & open;

    Paint(AddColor(look.road), middle, level.height);
    Paint(AddColor(Lerp(look.pavementColor, Color(), 0.35f)), kerb, level.height + KerbHeight);
    Paint(AddColor(look.pavementColor), pavement, level.height + KerbHeight);
    Paint(AddColor(ShoulderColor(look)), shoulder, level.height);
    Paint(AddColor(FootwayColor(look)), onFoot, level.height + KerbHeight);
    Lay(middle + shoulder, level.height, false);
    Lay(kerb + pavement + onFoot, level.height, true);
    level.covered = (middle + kerb) + (pavement + shoulder) + onFoot;
    taken = taken + level.covered;
}

void GroundBuilder::AddBlocks() {
    for (const CityBlock& block : layout.blocks) {
        if (!block.bounds.Overlaps(box)) continue;
        Polygons area = block.area & patch;
        if (area.IsEmpty()) continue;
        for (const Level& level : levels) {
            if (std::fabs(level.height - block.height) < 1) area = area - level.covered;
        }
        taken = taken + area;
        if (block.terraces == 0) AddBlock(block, area, block.height);
        const float step = (block.bounds.high.x - block.bounds.low.x) / static_cast<float>(block.terraces);
        for (int i = 0; i < block.terraces; ++i) {
            const float from = block.bounds.low.x + step * static_cast<float>(i);
            const Polygons terrace =
                Polygons::Rectangle({from, block.bounds.low.y}, {from + step, block.bounds.high.y});
            AddBlock(block, area & terrace, block.HeightAt({from + step / 2, 0}));
        }
    }
}

void GroundBuilder::AddBlock(const CityBlock& block, const Polygons& area, float height) {
    const float top = height + (block.IsFlush() ? 0 : KerbHeight);
    if (height > 1) {  // a wall carries it
        constexpr float Cover = 0.3f;
        Paint(AddColor(Color::Hex(0xc9b79a)), area, top - Cover);
        for (const Trapezoid& piece : area.Divide()) builder.Ground(PaintOf(block), piece, top, Cover + 0.05f);
    } else {
        Paint(PaintOf(block), area, top);
    }
    Lay(area - pools, height, !block.IsFlush());
}

void GroundBuilder::AddRock() {
    const Polygons area = layout.rock & patch;
    if (area.IsEmpty()) return;
    taken = taken + area;
    Lay(area, 0, false);  // its walls are plainer than what he sees
    struct Layer {
        float inset, share;  // m; of the height, up to its top
        unsigned color;
    };
    constexpr Layer Layers[] = {{0, 0.14f, 0xc8925a}, {0.7f, 0.33f, 0xd8a869}, {0.2f, 0.38f, 0xbf8450},
                                {5, 0.62f, 0xc47a4e}, {4.6f, 0.67f, 0xa9603c}, {11, 1, 0xb0603e}};
    const float edge = layout.plan.size / 2 - 1, beyond = edge + 2 * Margin;
    const Polygons beyondWorld = Polygons::Rectangle({-beyond, -beyond}, {beyond, beyond}) -
                                 Polygons::Rectangle({-edge, -edge}, {edge, edge});  // the rock goes on there
    for (const auto& [name, shape] : layout.plan.rock) {
        const Polygons whole = Polygons({shape.shape}) & nearby;
        if (whole.IsEmpty()) continue;
        const bool isHill = shape.height < 12;  // one can walk on it up to its edge, so it has no steps
        const float narrow = shape.height < 20 ? 0.35f : 1;
        const Polygons rock = (Polygons({shape.shape}) & layout.rock) + beyondWorld;
        float below = -SeenDepth;
        for (const Layer& layer : Layers) {
            const bool isStep = layer.inset > 0 && !isHill;
            const Polygons step = isStep ? rock.Wider(-layer.inset * narrow) & whole & area : whole & area;
            const unsigned char paint = AddColor(isHill && layer.share == 1 ? look.ground : Color::Hex(layer.color));
            const float top = shape.height * layer.share;
            const float band = top - std::exchange(below, top);
            ForEachPiece(step, top, &Hollow::area, [&](const Trapezoid& piece, float depth) {
                const float thickness = depth > RoofThickness ? band : Min(band, top - TunnelHeight);
                if (thickness > 0) builder.Ground(paint, piece, top, thickness);
            });
        }
        AddSolidRock(shape);
    }
}

/// Narrow rock needs no walls of its own.
void GroundBuilder::AddSolidRock(const Shape& shape) {
    constexpr float Half = RockWallDepth / 2, Sliver = 0.05f;
    const Polygons solid = Polygons({shape.shape}) & layout.rock, wide = solid.Wider(-Half).Wider(Half);
    AddRockWalls(builder, wide, patch, shape.height, shape.height - layout.hollows.back().bed);
    const Polygons rest = (solid - (wide - wide.Wider(-Half))).Wider(-Sliver).Wider(Sliver + Seam);
    ForEachPiece(rest & patch, shape.height, &Hollow::solidArea, [&](const Trapezoid& piece, float depth) {
        builder.SolidGround(piece, shape.height, depth + SeenDepth);
    });
}

/// Remains between the others are paved.
void GroundBuilder::AddRest() {
    constexpr float Wedge = 0.7f;  // m, half of what may open between the pieces of a slope in a bend
    Polygons rest = patch - taken - slopes.Wider(Wedge).Wider(-Wedge) - beds - layout.water;
    for (const StreetPiece& piece : layout.pieces) {  // below piers the sand goes on
        if (piece.street->record.kind != StreetType::pier || !piece.bounds.Overlaps(box)) continue;
        const Polygons sand = piece.Strip(piece.street->kind.width) & rest;
        Paint(AddColor(look.ground), sand, 0);
        Lay(sand, 0, false);
        rest = rest - sand;
    }
    Paint(AddColor(look.pavementColor), rest, quarter.ground + KerbHeight);
    Lay(rest, quarter.ground, true);
}

void GroundBuilder::AddBeds() {
    const unsigned char concrete = AddColor(Color::Hex(0x9a948a)), sand = AddColor(Color::Hex(0xb9a47a));
    const auto add = [&](const Polygons& area, float height, unsigned char paint) {
        for (const Trapezoid& piece : area.Divide()) {
            builder.Ground(paint, piece, height, SeenDepth);
            builder.SolidGround(piece, height, SolidDepth);
        }
    };
    for (const StreetPiece& piece : layout.pieces) {
        if (!IsBed(piece) || !piece.bounds.Overlaps(box)) continue;
        constexpr float BelowWalls = 0.5f;  // so that nothing slips into the crack along them
        add(piece.Strip(piece.street->kind.width + 2 * BelowWalls) & patch, piece.start, concrete);
    }
    add((layout.water & patch).Wider(Seam), layout.hollows.back().bed, sand);
}

/// Over what is hollow the ground is thin; beside it, it reaches down as a wall.
template <class Use>
void GroundBuilder::ForEachPiece(Polygons area, float top, Polygons Hollow::*open, Use use) const {
    float lowest = Min(top, 0);
    for (const Hollow* hollow : hollows) {
        if (top - hollow->bed < Headroom) continue;
        for (const Trapezoid& piece : (area & hollow->*open).Divide()) use(piece, RoofThickness);
        area = area - hollow->*open;
        lowest = Min(lowest, hollow->bed);
    }
    for (const Trapezoid& piece : area.Divide()) use(piece, top - lowest);
}

void GroundBuilder::Paint(unsigned char paint, const Polygons& area, float top) {
    ForEachPiece(area, top, &Hollow::area,
                 [&](const Trapezoid& piece, float depth) { builder.Ground(paint, piece, top, depth + SeenDepth); });
}

void GroundBuilder::Lay(const Polygons& area, float top, bool isRaised) {
    if (area.IsEmpty()) return;
    auto floor = std::ranges::find_if(floors, [&](const Floor& each) { return std::fabs(each.top - top) < 0.1f; });
    if (floor == floors.end()) floor = floors.insert(floors.end(), {top, {}, {}});
    floor->area = floor->area + area.Wider(Seam);
    if (isRaised) floor->raised = floor->raised + area.Wider(Seam);
}

void GroundBuilder::AddSolids() {
    for (const Floor& floor : floors) {
        ForEachPiece(floor.area, floor.top, &Hollow::solidArea, [&](const Trapezoid& piece, float depth) {
            builder.SolidGround(piece, floor.top, Max(depth, SolidDepth));
        });
        for (const Trapezoid& piece : floor.raised.Divide()) builder.SolidGround(piece, floor.top + KerbHeight, 0.6f);
    }
}

unsigned char GroundBuilder::AddColor(Color color) {
    for (const auto& [known, paint] : colors) {
        if (known == color) return paint;
    }
    colors.emplace_back(color, builder.AddPaint(static_cast<char>('A' + colors.size()), color));
    return colors.back().second;
}

unsigned char GroundBuilder::PaintOf(const CityBlock& block) { return AddColor(GroundColor(block, look)); }

}  // namespace Vontra::Zan::Mission::City
