#pragma once

#include "engine/data/Describe.h"
#include "engine/math/Vec2.h"

namespace engine {

/// Where a rectangle lies in the one above it. Both anchors are shares of that one, (0, 0) being its lower left corner;
/// where they differ, the rectangle grows with it.
struct RectPlace {
    Vec2 FIELD(anchorMin, {0.5f, 0.5f});
    Vec2 FIELD(anchorMax, {0.5f, 0.5f});
    Vec2 FIELD(pivot,
               {0.5f, 0.5f});  ///< share of the rectangle itself: the point that is placed, turned and scaled about
    Vec2 FIELD(position);      ///< of the pivot, from its own share between the anchors
    Vec2 FIELD(size);          ///< beyond the distance of the anchors
};

/// In data, lengths run right and down as on paper:
///   [32, 20, 48, 48]       x y width height, from the upper left corner
///   "BR 24 24 264 80"      from another corner or edge, whose distance it keeps: T, B, L, R, or C for the middle
///   "TW 0 0 0 96"          W: as wide as the one above, the numbers being the distances left and right; H: as high
///   "fill"                 both; "fill 8 8 8 8" leaves a margin
///   {anchorMin: [..], anchorMax: [..], pivot: [..], position: [..], size: [..]}
template <>
struct TypeIo<RectPlace> {
    static void Read(const Value& from, RectPlace& to, Reader& reader);
    static void Write(const RectPlace& from, Value& to);
};

}  // namespace engine
