#include "engine/audio/synth/Synthesizer.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/synth/LayerRenderer.h"
#include "engine/audio/synth/Loudness.h"
#include "engine/audio/synth/Mix.h"
#include "engine/audio/synth/Music.h"
#include "engine/math/Random.h"

namespace engine {

namespace {

constexpr float HighestPeak = 0.94f;

int FramesIn(float seconds) { return static_cast<int>(seconds * Samples::Rate); }
float Semitones(float count) { return std::exp2(count / 12); }

void AddLayer(const SoundRecipe& recipe, const SoundLayer& layer, Random& random, Mix& mix, int frames) {
    const SoundRepeat& repeat = layer.repeat;
    const float variation = Semitones(random.Range(-recipe.variation, recipe.variation));
    const float rest = static_cast<float>(frames) / Samples::Rate - layer.at - layer.release;
    float volume = 1;
    for (int i = 0; i < repeat.times; ++i) {
        const float shift = variation * Semitones(random.Range(-repeat.pitchSpread, repeat.pitchSpread));
        const float late = random.Range(0.0f, repeat.timeSpread * repeat.every);
        const float quieter = 1 - random.Range(0.0f, repeat.volumeSpread);
        const Strike strike{shift, shift, rest, static_cast<uint32_t>(random.Range(0, INT32_MAX))};
        const std::vector<float> voice = LayerRenderer(layer, strike, recipe.loop ? frames : 0).Render();
        const float at = layer.at + static_cast<float>(i) * repeat.every + late;
        mix.Add(voice, FramesIn(at), volume * quieter, layer.pan, layer.wet);
        volume *= repeat.fade;
    }
}

void AddTrack(const SoundRecipe& recipe, const SoundTrack& track, const SoundRecipe& instrument, Random& random, Mix& mix) {
    for (const Note& note : NotesOf(recipe, track)) {
        for (const SoundLayer& layer : instrument.layers) {
            // Real instruments get brighter with height, but less than by their pitch.
            const Strike strike{note.pitch, std::sqrt(note.pitch), note.length,
                                static_cast<uint32_t>(random.Range(0, INT32_MAX))};
            mix.Add(LayerRenderer(layer, strike, 0).Render(), FramesIn(note.at + layer.at), track.volume * note.volume,
                    Clamp(track.pan + layer.pan, -1.0f, 1.0f), track.wet * layer.wet);
        }
    }
}

}  // namespace

Samples Synthesize(const SoundRecipe& recipe, int variant, const std::vector<const SoundRecipe*>& instruments) {
    const int frames = std::max(1, FramesIn(recipe.Length()));
    Mix mix(frames, recipe.stereo ? 2 : 1, recipe.loop);
    Random random(static_cast<uint64_t>(variant));
    for (const SoundLayer& layer : recipe.layers) AddLayer(recipe, layer, random, mix, frames);
    for (size_t i = 0; i < instruments.size(); ++i) AddTrack(recipe, recipe.tracks[i], *instruments[i], random, mix);
    mix.AddEcho(recipe.echo);
    mix.AddRoom(recipe.room);
    mix.Finish(recipe.drive);

    const Mix::Channels& channels = mix.Result();
    const float wanted = std::pow(10.0f, (recipe.loudness - LoudnessOf(channels)) / 20);
    float peak = 1e-6f;
    for (const auto& channel : channels) {
        for (const float sample : channel) peak = std::max(peak, std::abs(sample));
    }
    const float gain = Min(wanted, HighestPeak / peak) * 32767;
    const int fade = recipe.loop ? 0 : std::min(frames, Samples::Rate / 200);
    Samples samples{static_cast<int>(channels.size()), {}};
    samples.values.reserve(channels.size() * static_cast<size_t>(frames));
    for (int frame = 0; frame < frames; ++frame) {
        const float fading = frame < frames - fade ? gain : gain * static_cast<float>(frames - 1 - frame) / static_cast<float>(fade);
        for (const auto& channel : channels) {
            samples.values.push_back(static_cast<int16_t>(std::lrint(channel[static_cast<size_t>(frame)] * fading)));
        }
    }
    return samples;
}

}  // namespace engine
