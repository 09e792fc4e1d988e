/*
 * Works out how many seconds a sound lasts when its recipe doesn't fix that. The length of the
 * whole recipe is built from the lengths of its layers, the ringing of their modes, and the tails
 * of echo and room.
 */
#include "engine/audio/synth/SoundRecipe.h"

#include <cmath>

#include "engine/math/Scalar.h"

namespace engine {

float OwnLength(const SoundLayer& layer) {
    if (layer.length > 0) return layer.length;
    if (layer.volume.Duration() > 0) return layer.volume.Duration();
    return layer.decay > 0 && layer.sustain == 0 ? layer.attack + layer.decay : 0;
}

float RingLength(const SoundLayer& layer) {
    float longest = 0;
    for (const SoundMode& mode : layer.modes) longest = Max(longest, mode.decay);
    return longest;
}

float SoundEcho::Length() const {
    if (volume == 0) return 0;
    // Each return is `feedback` times the one before, so 60 dB are gone after log(0.001) /
    // log(feedback) of them: 0.3 gives 5.7, and with the first return 6.7 delays.
    return delay * (1 + (feedback > 0 ? std::log(0.001f) / std::log(feedback) : 0));
}

float SoundRecipe::Length() const {
    if (length > 0) return length;
    float end = static_cast<float>(bars) * BarLength();
    // A loop must end on its bar line to stay in time, so no tail is added.
    if (loop && end > 0) return end;
    for (const SoundLayer& layer : layers) {
        const float last = layer.at + static_cast<float>(layer.repeat.times - 1) * layer.repeat.every;
        end = Max(end, last + layer.repeat.timeSpread * layer.repeat.every + OwnLength(layer) + RingLength(layer));
    }
    return end + echo.Length() + (room.volume > 0 ? room.decay : 0);
}

}  // namespace engine
