#pragma once

#include "engine/math/Rect.h"

namespace engine {

/// Which corners of a plate are cut.
enum class Corners : unsigned char { None = 0, TopLeft = 1, TopRight = 2, BottomRight = 4, BottomLeft = 8 };
constexpr Corners operator|(Corners a, Corners b) {
    return static_cast<Corners>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool Has(Corners corners, Corners one) { return static_cast<int>(corners) & static_cast<int>(one); }

/// A rectangle with corners cut at 45 degrees, in canvas units.
struct Plate {
    Rect rect;
    Corners corners = Corners::BottomRight;
    float cut = 0;

    Plate(const Rect& rect, Corners corners, float cut) : rect(rect), corners(corners), cut(cut) {}
    /// The cut is as deep as suits the size.
    Plate(const Rect& rect, Corners corners = Corners::BottomRight)
        : Plate(rect, corners, CutFor(rect.width < rect.height ? rect.width : rect.height)) {}

    static constexpr float CutFor(float shorterSide) {
        return shorterSide <= 24 ? 4 : shorterSide <= 48 ? 8 : shorterSide < 80 ? 12 : shorterSide <= 200 ? 16 : 24;
    }

    /// All edges moved outwards, the cut ones too.
    Plate Grown(float by) const {
        const Rect grown{rect.x - by, rect.y - by, rect.width + 2 * by, rect.height + 2 * by};
        return {grown, corners, cut + by * 0.5857864f};  // 2 - sqrt(2)
    }
};

}  // namespace engine
