#pragma once

#include "engine/data/Type.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"

// In data: [15, 120]. A field can limit both ends: `RangedFloat FIELD(idleTimeRange, {}, "s", {15, 120});`

struct RangedFloat {
    float minValue = 0, maxValue = 0;

    /// Both ends can come.
    float Random(engine::Random& random) const { return random.Range(minValue, maxValue); }
    bool InRange(float value) const {
        return (value > minValue || engine::Near(minValue, value)) &&
               (value < maxValue || engine::Near(maxValue, value));
    }
};

struct RangedInt {
    int MinValue = 0, MaxValue = 0;

    /// MaxValue never comes, unless it is all there is.
    int Random(engine::Random& random) const { return random.Range(MinValue, MaxValue); }
    bool InRange(float value) const { return MinValue <= value && value <= MaxValue; }
};

namespace engine {
DECLARE_TYPE_IO(RangedFloat)
DECLARE_TYPE_IO(RangedInt)
}  // namespace engine
