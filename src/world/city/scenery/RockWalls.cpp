#include "world/city/scenery/RockWalls.h"

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::City {

namespace {

Vec2 Inwards(Vec2 along) { return {-along.y, along.x}; }

/// Without corners that stand out by less than a hand: their sides would be too narrow.
Outline Simplified(const Outline& outline) {
    constexpr float Least = 0.2f;  // m
    Outline kept;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 before = kept.empty() ? outline.back() : kept.back(), after = outline[(i + 1) % outline.size()];
        const float standsOut = Dot(before - outline[i], Inwards((after - before).Normalized()));
        if (standsOut <= 0 || standsOut > Least) kept.push_back(outline[i]);
    }
    return kept;
}

/// Where a side ends at a corner: by how much further than there, at its face and at its back.
struct End {
    float face = 0, back = 0;
};
End EndAt(Vec2 along, Vec2 inwards, Vec2 next) {
    const float turn = std::atan2(Dot(next, inwards), Dot(next, along));
    if (turn < 0) {  // the rock goes on behind the next side
        const float further = Min(RockWallDepth, next.Length());
        return {further, further};
    }
    return {0, -RockWallDepth * std::tan(Max(turn - Pi / 2, 0))};
}

}  // namespace

void AddRockWalls(ModelBuilder& builder, const Polygons& rock, const Polygons& patch, float top, float height) {
    for (const Outline& whole : rock.Outlines()) {
        const Outline outline = Simplified(whole);
        const size_t count = outline.size();
        for (size_t i = 0; i < count; ++i) {
            const Vec2 from = outline[i], to = outline[(i + 1) % count], side = to - from, along = side.Normalized();
            if (!patch.Contains(from + side / 2)) continue;
            const Vec2 inwards = Inwards(along);
            const End start = EndAt(-along, inwards, outline[(i + count - 1) % count] - from);
            const End end = EndAt(along, inwards, outline[(i + 2) % count] - to);
            const float length = side.Length();
            const Trapezoid seenFromAbove{0,           RockWallDepth,    -start.face, length + end.face,
                                          -start.back, length + end.back};
            builder.SolidPrism(seenFromAbove,
                               {{along.x, 0, along.y}, {inwards.x, 0, inwards.y}, -Vec3::Up(), {from.x, top, from.y}},
                               height);
        }
    }
}

}  // namespace Vontra::Zan::Mission::City
