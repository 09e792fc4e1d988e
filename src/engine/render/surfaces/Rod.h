#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec3.h"
#include "engine/render/parts/PartData.h"

namespace engine {

/// One end of a piece of a line.
struct RodEnd {
    Vec3 point;
    float width = 0;  ///< m
};

/// A straight piece of a rope, a trail or a ray of light, as a solid of its own.
PartData MakeRod(const RodEnd& from, const RodEnd& to, Color color, float glow);

}  // namespace engine
