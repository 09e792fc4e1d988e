/*
 * Weighs each channel as the ear does, gathers the power in steps of 1/40 s, and takes the loudest
 * run of four steps. The power is averaged over the channels, so the same signal in one or two of
 * them gives the same result. There must be at least one channel, and none longer than the first.
 */
#include "engine/audio/synth/Loudness.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/synth/Samples.h"

namespace engine {

namespace {

/// Two poles and two zeros.
struct Biquad {
    float b0, b1, b2, a1, a2;
    float x1 = 0, x2 = 0, y1 = 0, y2 = 0;

    float Pass(float x) {
        const float y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        x2 = x1, x1 = x, y2 = y1, y1 = y;
        return y;
    }
};

}  // namespace

float LoudnessOf(const std::vector<std::vector<float>>& channels) {
    // The ear's weighting of ITU-R BS.1770 at 48 kHz: high tones count for more, the lowest for nothing.
    constexpr Biquad Head{1.53512486f, -2.69169619f, 1.19839281f, -1.69065929f, 0.73248077f};
    constexpr Biquad Lows{1, -2, 1, -1.99004745f, 0.99007225f};
    constexpr size_t Step = Samples::Rate / 40, StepsHeard = 4;
    // One more for the samples left after the last full step.
    std::vector<float> power(channels[0].size() / Step + 1);
    for (const std::vector<float>& channel : channels) {
        Biquad head = Head, lows = Lows;
        for (size_t i = 0; i < channel.size(); ++i) {
            const float heard = lows.Pass(head.Pass(channel[i]));
            power[i / Step] += heard * heard / static_cast<float>(Step * StepsHeard * channels.size());
        }
    }
    // Silence ends at -100 dB instead of the logarithm of 0.
    float loudest = 1e-10f;
    for (size_t i = 0; i < power.size(); ++i) {
        float sum = 0;
        for (size_t k = i; k < std::min(i + StepsHeard, power.size()); ++k) sum += power[k];
        loudest = std::max(loudest, sum);
    }
    return 10 * std::log10(loudest);
}

}  // namespace engine
