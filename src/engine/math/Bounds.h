#pragma once

#include "engine/math/Matrix.h"

namespace engine {

/// A box along the axes.
struct Bounds {
    Vec3 center, half;

    static constexpr Bounds Between(Vec3 low, Vec3 high) { return {(low + high) / 2, (high - low) / 2}; }

    constexpr Vec3 Low() const { return center - half; }
    constexpr Vec3 High() const { return center + half; }
    constexpr bool Contains(Vec3 p) const {
        const Vec3 low = Low(), high = High();
        return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y && p.z >= low.z && p.z <= high.z;
    }
    constexpr bool Overlaps(const Bounds& b) const {
        const Vec3 low = Low(), high = High(), low2 = b.Low(), high2 = b.High();
        return low.x <= high2.x && high.x >= low2.x && low.y <= high2.y && high.y >= low2.y && low.z <= high2.z &&
               high.z >= low2.z;
    }
    constexpr Vec3 ClosestPoint(Vec3 p) const {
        const Vec3 low = Low(), high = High();
        const auto clamp = [](float v, float a, float b) { return v < a ? a : v > b ? b : v; };
        return {clamp(p.x, low.x, high.x), clamp(p.y, low.y, high.y), clamp(p.z, low.z, high.z)};
    }
    constexpr Bounds Including(const Bounds& b) const {
        const Vec3 low = Low(), high = High(), low2 = b.Low(), high2 = b.High();
        const auto lower = [](float a, float c) { return c < a ? c : a; };
        const auto upper = [](float a, float c) { return a < c ? c : a; };
        return Between({lower(low.x, low2.x), lower(low.y, low2.y), lower(low.z, low2.z)},
                       {upper(high.x, high2.x), upper(high.y, high2.y), upper(high.z, high2.z)});
    }
    /// The box round this one after `place` has moved it.
    constexpr Bounds Moved(const Matrix& place) const {
        const auto absolute = [](Vec3 v) { return Vec3(v.x < 0 ? -v.x : v.x, v.y < 0 ? -v.y : v.y, v.z < 0 ? -v.z : v.z); };
        return {place.Point(center),
                absolute(place.right) * half.x + absolute(place.up) * half.y + absolute(place.forward) * half.z};
    }
};

}  // namespace engine
