#pragma once

#include <cmath>

#include "engine/audio/synth/Samples.h"
#include "engine/math/Scalar.h"

namespace engine {

/// A low-pass or high-pass of 12 dB an octave that stays calm while it is swept.
class Filter {
public:
    void Tune(float hertz, float resonance) {
        const float g = std::tan(Pi * Clamp(hertz, 5.0f, 0.45f * Samples::Rate) / Samples::Rate);
        damping = 1 / resonance;
        a1 = 1 / (1 + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }
    float LowPass(float in) {
        Step(in);
        return low;
    }
    float HighPass(float in) {
        Step(in);
        return in - damping * band - low;
    }

private:
    void Step(float in) {
        const float rest = in - second;
        band = a1 * first + a2 * rest;
        low = second + a2 * first + a3 * rest;
        first = 2 * band - first;
        second = 2 * low - second;
    }

    float damping = 1, a1 = 0, a2 = 0, a3 = 0;  // by Tune
    float first = 0, second = 0;                // charge of the two stages
    float band = 0, low = 0;
};

}  // namespace engine
