/*
 * Gives points along a half-line, at true distances while `direction` has length 1.
 */
#pragma once

#include "engine/math/Vec3.h"

namespace engine {

struct Ray {
    Vec3 origin, direction = Vec3::Forward();  ///< of length 1

    constexpr Vec3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
