#pragma once

#include <array>

#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::City {

/// Where something stands, as seen from above: a rectangle in any direction.
struct Footprint {
    Vec2 middle;
    Vec2 along;  ///< of length 1
    Vec2 half;   ///< along that, and across

    /// Its front is in the middle of one side and looks away from it.
    static Footprint Behind(Vec2 front, Vec3 looks, float width, float depth);
    std::array<Vec2, 4> Corners() const;
    bool Overlaps(const Footprint& other) const;
    bool Contains(Vec2 point) const;
};

}  // namespace Vontra::Zan::Mission::City
