/*
 * Gives the course of a wobble over time, as an even sine or as smooth noise between random knots.
 * For a loop the rate is first bent so that a whole number of swings fits.
 */
#include "engine/audio/synth/Swing.h"

#include <cmath>

#include "engine/math/Scalar.h"

namespace engine {

Swing::Swing(const Wobble& wobble, float loopLength, uint32_t seed)
    : depth(wobble.depth), random(wobble.random), seed(seed), rate(wobble.rate) {
    if (loopLength <= 0 || rate == 0) return;
    // 0.3 Hz in a loop of 4 s would make 1.2 swings; it becomes 1 swing at 0.25 Hz.
    period = static_cast<uint32_t>(Max(1, std::round(rate * loopLength)));
    rate = static_cast<float>(period) / loopLength;
}

float Swing::At(float time) const {
    const float place = time * rate;
    if (!random) return depth * std::sin(2 * Pi * (place - std::floor(place)));
    const auto knot = static_cast<uint32_t>(place);
    const float share = place - static_cast<float>(knot);
    const auto at = [this](uint32_t index) { return NoiseAt(period ? index % period : index, seed); };
    // The eased share is level at both knots, so the curve passes them without a corner.
    return depth * engine::Lerp(at(knot), at(knot + 1), share * share * (3 - 2 * share));
}

}  // namespace engine
