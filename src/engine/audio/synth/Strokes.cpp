/*
 * Turns a running count of cycles into the pressure wave of a motor. The start and force of each
 * stroke come from noise looked up by its number, so they can be made again at will; At keeps the
 * two strokes that can matter within the present cycle and sounds one of them.
 */
#include "engine/audio/synth/Strokes.h"

#include <cmath>

#include "engine/audio/synth/Swing.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

constexpr float Rise = 0.06f;  // cycles until the pressure is at its height
constexpr float Fall = 7;      // how fast it sinks then
// The rise gives about 0.076 and the fall 0.285, together 0.36; taking that off in At centres the
// wave around zero.
constexpr float Mean = 0.36f;  // of twice the pressure over a whole cycle

float PressureAfter(float cycles) {
    return cycles < Rise ? std::sin(Pi / 2 * cycles / Rise) : std::exp((Rise - cycles) * Fall);
}

}  // namespace

Strokes::Strokes(const SoundLayer& layer, uint32_t seed)
    : cylinders(static_cast<uint32_t>(layer.cylinders)), seed(seed), rough(layer.rough) {}

Strokes::Stroke Strokes::StrokeAt(int64_t index) const {
    // Adding one whole round keeps index -1 from going negative: with a period of 8 it becomes
    // stroke 7, the one that ends the loop. Without a period the round is a multiple of the
    // cylinders, so their order holds.
    const int64_t repeats = period ? period : cylinders * int64_t{1'000'000};
    const auto number = static_cast<uint32_t>((index + repeats) % repeats);
    const uint32_t cylinder = number % cylinders;
    // Between 0 and 0.22 cycles, so a stroke begins within its own cycle and At needs to look back
    // only one.
    const float late = 0.09f * (1 + NoiseAt(cylinder, seed + 1)) + 0.02f * (1 + NoiseAt(number, seed + 2));
    const float differs = 0.5f * NoiseAt(cylinder, seed + 3) + 0.35f * NoiseAt(number, seed + 4);
    return {static_cast<double>(index) + rough * late, 1 + rough * differs};
}

float Strokes::At(double cycles, float hiss) {
    const auto index = static_cast<int64_t>(std::floor(cycles));
    if (index != newest) {
        current = StrokeAt(index - 1);
        next = StrokeAt(newest = index);
    }
    // Until the late stroke of this cycle begins, the one before is still sinking.
    const Stroke& stroke = cycles < next.start ? current : next;
    const float pressure = PressureAfter(static_cast<float>(cycles - stroke.start));
    return stroke.force * (2 * pressure * (1 + 0.5f * hiss) - Mean);
}

}  // namespace engine
