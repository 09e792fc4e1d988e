#include "engine/audio/synth/Modes.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/synth/Samples.h"
#include "engine/audio/synth/Swing.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

constexpr float PlaceSpread = 0.45f;  // of the distance between two modes
constexpr float WakeSpread = 0.6f;    // of their volume, between two strikes

/// Where the mode lies, in Hz. A thing keeps its modes, whoever strikes it.
float PitchOf(const SoundMode& mode, int index) {
    if (index == 0) return mode.pitch;
    const float step = (mode.upTo - mode.pitch) / static_cast<float>(mode.count - 1);
    const float chance = NoiseAt(static_cast<uint32_t>(index), static_cast<uint32_t>(mode.pitch));
    return mode.pitch + step * (static_cast<float>(index) + PlaceSpread * chance);
}

/// Volume 1 is as strong as the noise that strikes it.
void AddMode(const std::vector<float>& blow, float hertz, float decay, float volume, std::vector<float>& heard) {
    const double turn = 2 * Pi * std::min(hertz, 0.45f * Samples::Rate) / Samples::Rate;
    const double left = std::exp(-6.9 / (Samples::Rate * static_cast<double>(decay)));  // of it after a sample
    const double gain = volume * std::sin(turn) * std::sqrt(2 * (1 - left * left));
    const double swing = 2 * left * std::cos(turn), loss = left * left;
    const size_t end = std::min(heard.size(), blow.size() + static_cast<size_t>(decay * Samples::Rate));
    double last = 0, before = 0;
    for (size_t i = 0; i < end; ++i) {
        const double now = (i < blow.size() ? gain * blow[i] : 0) - loss * before + swing * last;
        before = last;
        last = now;
        heard[i] += static_cast<float>(now);
    }
}

}  // namespace

std::vector<float> StrikeModes(const SoundLayer& layer, const Strike& strike, std::vector<float> blow) {
    if (layer.modes.empty()) return blow;
    std::vector<float> heard(blow.size() + static_cast<size_t>(RingLength(layer) * Samples::Rate));
    for (size_t i = 0; i < blow.size(); ++i) heard[i] = layer.struck * blow[i];
    uint32_t number = 0;
    for (const SoundMode& mode : layer.modes) {
        const float volume = mode.volume / std::sqrt(static_cast<float>(mode.count));
        for (int i = 0; i < mode.count; ++i) {
            const float hertz = PitchOf(mode, i), woken = 1 + WakeSpread * NoiseAt(number++, strike.seed + 4);
            AddMode(blow, hertz * strike.pitch, mode.decay * std::sqrt(mode.pitch / hertz), volume * woken, heard);
        }
    }
    return heard;
}

}  // namespace engine
