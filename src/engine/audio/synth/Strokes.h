#pragma once

#include <cstdint>

#include "engine/audio/synth/SoundRecipe.h"

namespace engine {

/// The blows of a motor's cylinders, one a cycle. No cylinder is quite like the others: by that one knows a motor.
class Strokes {
public:
    Strokes(const SoundLayer& layer, uint32_t seed);

    /// In a loop of so many strokes the same ones come again.
    void RepeatAfter(uint32_t strokes) { period = strokes; }

    /// `hiss` is white noise.
    float At(double cycles, float hiss);

private:
    struct Stroke {
        double start;  ///< in cycles
        float force;
    };

    Stroke StrokeAt(int64_t index) const;

    const uint32_t cylinders, seed;
    const float rough;
    uint32_t period = 0;       // 0: never
    int64_t newest = -1;       // whose start is `next`; none yet
    Stroke current{}, next{};  // what blows now, and what may come late within this cycle
};

}  // namespace engine
