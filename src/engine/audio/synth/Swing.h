#pragma once

#include <cstdint>

#include "engine/audio/synth/SoundRecipe.h"

namespace engine {

/// The same number in [-1, 1] for the same input, without a pattern.
inline float NoiseAt(uint32_t index, uint32_t seed) {
    uint32_t x = index * 0x9e3779b1u ^ seed;
    x = (x ^ x >> 16) * 0x7feb352du;
    x = (x ^ x >> 15) * 0x846ca68bu;
    x ^= x >> 16;
    return static_cast<float>(static_cast<int32_t>(x)) / 2147483648.0f;
}

/// The course of a Wobble. Within a loop it comes back to its start.
class Swing {
public:
    Swing(const Wobble& wobble, float loopLength, uint32_t seed);

    bool IsStill() const { return depth == 0 || rate == 0; }
    /// In [-depth, depth].
    float At(float time) const;

private:
    const float depth;
    const bool random;
    const uint32_t seed;
    float rate;
    uint32_t period = 0;  // after so many swings it begins anew; 0: never
};

}  // namespace engine
