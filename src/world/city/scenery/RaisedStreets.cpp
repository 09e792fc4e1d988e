#include "world/city/scenery/RaisedStreets.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/render/scenery/ModelBuilder.h"
#include "world/city/CityRoads.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float Footing = CityLayout::SeaBed - 0.5f;
constexpr float PileInterval = 8, PortalInterval = 18, PortalHalfWidth = 7.6f, DeckThickness = 0.8f;
constexpr float Plank = 1.2f;

/// Builds one street that stands on pillars.
class RaisedStreet {
public:
    RaisedStreet(const CityStreet& street, const CityLayout& layout) : street(street), layout(layout) {}

    Model BuildPier(float from) {
        const unsigned char wood = builder.AddPaint('O', Color::Hex(0xb98558)),
                            dark = builder.AddPaint('U', Color::Hex(0x7a5a40));
        const unsigned char white = builder.AddPaint('W', Color::Hex(0xf2eee4));
        const Vec3 floor(0, CityStreet::KerbHeight + 0.02f, 0);
        Lay(wood, from, street.Length(), street.kind.width, floor.y, 0.35f);
        const unsigned char joint = builder.AddPaint('J', Color::Hex(0x9a6c46));
        for (float at = from + Plank; at < street.Length(); at += Plank) {
            builder.Stripe(joint, street.At(at, -street.HalfWidth()) + floor, street.At(at, street.HalfWidth()) + floor,
                           0.07f);
        }
        for (float at = from; at < street.Length() - 1; at += PileInterval) {
            if (!IsOverWater(at)) continue;
            for (const float side : {-1.0f, 1.0f}) {
                const float aside = side * (street.HalfWidth() - 0.3f);
                builder.Cylinder(dark, {0.5f, -Footing, 0.5f}, street.At(at, aside) + Vec3(0, Footing, 0));
                const float end = Min(at + PileInterval, street.Length());
                const Vec3 rail(0, 1.15f, 0), lower(0, 0.7f, 0);
                builder.Ramp(white, street.At(at, aside) + rail, street.At(end, aside) + rail, 0.08f, 1.05f);
                builder.Ramp(white, street.At(at, aside) + lower, street.At(end, aside) + lower, 0.05f, 0.64f);
                builder.Box(white, {0.1f, 1.05f, 0.1f}, street.At(at, aside) + Vec3(0, 0.1f, 0));
            }
        }
        return builder.Finish();
    }

    Model BuildLine() {
        const unsigned char steel = builder.AddPaint('P', Color::Hex(0x54686a)),
                            edge = builder.AddPaint('Q', Color::Hex(0x6f8482));
        const unsigned char sleeper = builder.AddPaint('U', Color::Hex(0x7a5a40)),
                            rail = builder.AddPaint('M', Color::Hex(0xa8a29a));
        for (const StreetPiece& piece : layout.pieces) {
            if (piece.street != &street) continue;
            Lay(steel, piece.from, piece.to, street.kind.width, 0, piece.IsLevel() ? DeckThickness : 100);
            for (const float side : {-1.0f, 1.0f}) {
                const float aside = side * (street.HalfWidth() - 0.12f);  // the deck ends inside it
                const Vec3 up(0, 0.35f, 0), from = street.At(piece.from, aside) + up,
                                            to = street.At(piece.to, aside) + up;
                if (piece.IsLevel()) builder.Ramp(edge, from, to, 0.3f, from.y - 1.3f);
                builder.Stripe(rail, street.At(piece.from, side * 0.75f) + Vec3(0, 0.04f, 0),
                               street.At(piece.to, side * 0.75f) + Vec3(0, 0.04f, 0), 0.12f);
            }
            for (float at = piece.from + 1; at < piece.to - 1; at += 1.6f) {
                builder.Stripe(sleeper, street.At(at, -1.3f) + Vec3(0, 0.02f, 0),
                               street.At(at, 1.3f) + Vec3(0, 0.02f, 0), 0.35f);
            }
            for (float at = piece.from + 6; piece.IsLevel() && at < piece.to; at += PortalInterval)
                AddPortal(steel, at);
        }
        return builder.Finish();
    }

private:
    void Lay(unsigned char paint, float from, float to, float width, float raised, float thickness) {
        const std::vector<float> corners = street.Corners(from, to);
        for (size_t i = 0; i + 1 < corners.size(); ++i) {
            constexpr float Overlap = 0.8f;  // or a wedge stays open in a bend
            const Vec3 up(0, raised, 0), a = street.At(corners[i]) + up;
            Vec3 b = street.At(corners[i + 1]) + up;
            if (a.y == b.y && i + 2 < corners.size()) b += (b - a).Normalized() * Overlap;
            builder.Ramp(paint, a, b, width, Max(Min(a.y, b.y) - thickness, thickness > 10 ? -0.5f : -100));
        }
    }
    /// Two pillars with a beam between them, wide enough for a street below. None stands in one that crosses, or before
    /// a zebra.
    void AddPortal(unsigned char paint, float at) {
        const Vec3 left = street.At(at, -PortalHalfWidth), right = street.At(at, PortalHalfWidth);
        if (IsOnRoad(left) || IsOnRoad(right) || IsAtZebra(left) || IsAtZebra(right)) return;
        const float top = left.y - DeckThickness;
        for (const Vec3 foot : {left, right}) {
            const float ground = layout.water.Contains(FromAbove(foot)) || IsInDrain(foot) ? Footing : 0;
            const Vec3 size(0.8f, top - ground, 0.8f);
            builder.Box(paint, size, {foot.x, ground, foot.z});
            builder.Solid(size, {foot.x, ground, foot.z});
        }
        builder.Ramp(paint, {left.x, top, left.z}, {right.x, top, right.z}, 0.9f, top - 0.7f);
    }
    bool IsOverWater(float at) const { return layout.water.Contains(FromAbove(street.At(at))); }
    bool IsInDrain(Vec3 at) const {
        return std::ranges::any_of(
            layout.hollows, [&](const Hollow& each) { return each.bed < -1 && each.area.Contains(FromAbove(at)); });
    }
    bool IsOnRoad(Vec3 at) const { return layout.DistanceToRoad(at) < 0.5f; }
    bool IsAtZebra(Vec3 at) const {
        constexpr float Beside = 1;  // m
        for (const Crossing& crossing : crossings) {
            for (const Approach& approach : crossing.approaches) {
                const Vec3 across = approach.walkTo - approach.walkFrom, from = at - approach.walkFrom;
                const float aside = Dot(from.Flat(), approach.forward);
                if (std::fabs(aside) < approach.walkDepth / 2 + Beside &&
                    Distance(at.Flat(), (approach.walkFrom + across / 2).Flat()) < across.Length() / 2 + 2 * Beside)
                    return true;
            }
        }
        return false;
    }

    const CityStreet& street;
    const CityLayout& layout;
    const std::vector<Crossing> crossings = CrossingsOf(layout.plan);
    ModelBuilder builder{"structure", "Ground"};
};

}  // namespace

Scenery BuildRaisedStreets(const CityLayout& layout) {
    Scenery scenery;
    for (const CityStreet& street : layout.net.streets) {
        const StreetType type = street.record.kind;
        if (type == StreetType::line) scenery.Add(RaisedStreet(street, layout).BuildLine(), {}, 0);
        if (type == StreetType::pier)
            scenery.Add(RaisedStreet(street, layout).BuildPier(layout.StartOf(street)), {}, 0);
    }
    return scenery;
}

Model BuildDeck(const CityBlock& block, const CityLayout& layout) {
    const StreetLook& look = *block.quarter->look;
    ModelBuilder builder("deck", "Ground");
    const unsigned char floor = builder.AddPaint('P', look.road), pillar = builder.AddPaint('Q', look.pavementColor);
    const unsigned char edge = builder.AddPaint('A', Color::Hex(0xf0b94a));
    const float top = block.record ? block.record->height : 6;
    Polygons roof = block.area.Wider(-1);
    for (const StreetPiece& piece : layout.pieces) {  // its ramp comes up beside it
        if (!piece.IsLevel() && Max(piece.start, piece.end) == top)
            roof = roof - piece.Strip(piece.street->kind.width + 0.2f);
    }
    for (const Trapezoid& piece : roof.Wider(-0.05f).Divide()) builder.Ground(floor, piece, top, 0.8f);
    for (const Trapezoid& piece : roof.Divide()) builder.SolidGround(piece, top, 0.8f);
    for (const Trapezoid& piece : (roof - roof.Wider(-0.4f)).Divide()) builder.Ground(edge, piece, top + 0.03f, 0.9f);
    constexpr float Interval = 13;
    const Polygons inner = roof.Wider(-2);
    for (float z = block.bounds.low.y + 4; z < block.bounds.high.y; z += Interval) {
        for (float x = block.bounds.low.x + 5; x < block.bounds.high.x; x += Interval) {
            if (!inner.Contains({x, z})) continue;
            builder.Box(pillar, {0.8f, top - 0.8f, 0.8f}, {x, 0, z});
            builder.Solid({0.8f, top - 0.8f, 0.8f}, {x, 0, z});
        }
    }
    return builder.Finish();
}

}  // namespace Vontra::Zan::Mission::City
