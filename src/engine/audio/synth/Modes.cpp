#include "engine/audio/synth/Modes.h"

#include <algorithm>
#include <array>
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

/// Some tones that ring side by side: processors work on them at once.
class Chime {
public:
    static constexpr int Most = 4;

    /// Volume 1 is as strong as the noise that strikes it.
    void Add(float hertz, float decay, float volume) {
        const double turn = 2 * Pi * std::min(hertz, 0.45f * Samples::Rate) / Samples::Rate;
        const double left = std::exp(-6.9 / (Samples::Rate * static_cast<double>(decay)));  // of it after a sample
        tones[count++] = {volume * std::sin(turn) * std::sqrt(2 * (1 - left * left)), 2 * left * std::cos(turn),
                          left * left};
        length = std::max(length, static_cast<size_t>(decay * Samples::Rate));
    }
    bool IsFull() const { return count == Most; }

    void Strike(const std::vector<float>& blow, std::vector<float>& heard) const {
        const size_t end = std::min(heard.size(), blow.size() + length);
        auto ringing = tones;
        for (size_t i = 0; i < end; ++i) {
            const double struck = i < blow.size() ? blow[i] : 0;
            double sum = 0;
#pragma GCC unroll 4  // or they wait for each other
            for (Tone& tone : ringing) {
                const double now = tone.gain * struck - tone.loss * tone.before + tone.swing * tone.last;
                tone.before = tone.last;
                tone.last = now;
                sum += now;
            }
            heard[i] += static_cast<float>(sum);
        }
    }

private:
    struct Tone {
        double gain = 0, swing = 0, loss = 0;
        double last = 0, before = 0;
    };

    std::array<Tone, Most> tones;
    int count = 0;
    size_t length = 0;  // frames until the last one has faded
};

}  // namespace

std::vector<float> StrikeModes(const SoundLayer& layer, const Strike& strike, std::vector<float> blow) {
    if (layer.modes.empty()) return blow;
    std::vector<float> heard(blow.size() + static_cast<size_t>(RingLength(layer) * Samples::Rate));
    for (size_t i = 0; i < blow.size(); ++i) heard[i] = layer.struck * blow[i];
    uint32_t number = 0;
    Chime chime;
    for (const SoundMode& mode : layer.modes) {
        const float volume = mode.volume / std::sqrt(static_cast<float>(mode.count));
        for (int i = 0; i < mode.count; ++i) {
            const float hertz = PitchOf(mode, i), woken = 1 + WakeSpread * NoiseAt(number++, strike.seed + 4);
            chime.Add(hertz * strike.pitch, mode.decay * std::sqrt(mode.pitch / hertz), volume * woken);
            if (!chime.IsFull()) continue;
            chime.Strike(blow, heard);
            chime = {};
        }
    }
    chime.Strike(blow, heard);
    return heard;
}

}  // namespace engine
