/*
 * An upright rectangle given by its lowest corner and size; Contains leaves out the high edges, so
 * neighbours share no point.
 */
#pragma once

#include "engine/math/Vec2.h"

namespace engine {

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
    constexpr bool operator==(const Rect&) const = default;
};

}  // namespace engine
