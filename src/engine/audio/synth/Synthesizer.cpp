/*
 * Renders a recipe into 16-bit samples. Its own layers and the notes of its tracks are added into
 * one Mix, which then gets echo, room and its finish; after that the result is measured, scaled to
 * the wanted loudness and faded out. All chance comes from a single Random seeded with the variant
 * and handed from step to step, so one more draw, or another order of them, changes everything
 * drawn later.
 */
#include "engine/audio/synth/Synthesizer.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/audio/synth/LayerRenderer.h"
#include "engine/audio/synth/Loudness.h"
#include "engine/audio/synth/Mix.h"
#include "engine/audio/synth/Modes.h"
#include "engine/audio/synth/Music.h"
#include "engine/math/Random.h"

namespace engine {

namespace {

constexpr float HighestPeak = 0.94f;

int FramesIn(float seconds) { return static_cast<int>(seconds * Samples::Rate); }
float Semitones(float count) { return std::exp2(count / 12); }

/// The layer with all its repetitions.
std::vector<float> RenderLayer(const SoundLayer& layer, Strike strike, int loopFrames, Random& random) {
    const SoundRepeat& repeat = layer.repeat;
    const Strike first = strike;
    std::vector<float> all;
    float volume = 1;
    for (int i = 0; i < repeat.times; ++i) {
        const float shift = Semitones(random.Range(-repeat.pitchSpread, repeat.pitchSpread));
        const float late = random.Range(0.0f, repeat.timeSpread * repeat.every);
        const float gain = volume * (1 - random.Range(0.0f, repeat.volumeSpread));
        // Each repetition starts from the first strike, so the shifts don't pile up.
        strike.pitch = first.pitch * shift;
        strike.brightness = first.brightness * shift;
        strike.seed = static_cast<uint32_t>(random.Range(0, INT32_MAX));
        const std::vector<float> voice = StrikeModes(layer, strike, LayerRenderer(layer, strike, loopFrames).Render());
        const auto start = static_cast<size_t>(FramesIn(static_cast<float>(i) * repeat.every + late));
        // Repetitions may overlap, and a long early one may outlast a later one, so the buffer
        // grows but never shrinks.
        all.resize(std::max(all.size(), start + voice.size()));
        for (size_t k = 0; k < voice.size(); ++k) all[start + k] += gain * voice[k];
        // With a fade of 0.5 the repetitions start from 1, 0.5, 0.25 and so on; the random
        // softening isn't carried on to the next.
        volume *= repeat.fade;
    }
    return all;
}

void AddLayer(const SoundRecipe& recipe, const SoundLayer& layer, Random& random, Mix& mix, int frames) {
    const float shift = Semitones(random.Range(-recipe.variation, recipe.variation));
    // What is left for the layer once its start and its release are taken off: in a sound of 2 s,
    // a start at 0.5 s and a release of 0.3 s leave 1.2 s.
    const float rest = static_cast<float>(frames) / Samples::Rate - layer.at - layer.release;
    const std::vector<float> voice = RenderLayer(layer, {shift, shift, rest}, recipe.loop ? frames : 0, random);
    mix.Add(voice, FramesIn(layer.at), 1, layer.pan, layer.wet);
}

/// Hands are never quite in time, nor equally strong.
void PlayByHand(std::vector<Note>& notes, Random& random) {
    constexpr float MostLate = 0.012f, MostSofter = 0.2f;  // s, share
    for (Note& note : notes) {
        // A note at the very start can come late but not early, as there is nothing before 0.
        note.at = Max(0, note.at + random.Range(-MostLate, MostLate));
        note.volume *= 1 - random.Range(0.0f, MostSofter);
    }
}

void AddTrack(const SoundRecipe& recipe, const SoundTrack& track, const SoundRecipe& instrument, Random& random,
              Mix& mix) {
    std::vector<Note> notes = NotesOf(recipe, track);
    PlayByHand(notes, random);
    // The volume curve runs over bars: at 120 beats a minute and 4 beats a bar lasts 2 s, so a
    // note at 5 s reads it at 2.5.
    for (Note& note : notes) note.volume *= track.volume.Evaluate(note.at / recipe.BarLength());
    for (const SoundLayer& layer : instrument.layers) {
        // The key is the pitch and the length in whole milliseconds. Volume and pan stay out of it
        // because they are applied while mixing. Equal notes share one voice, random differences
        // of its repetitions included.
        std::map<std::pair<float, int>, std::vector<float>> made;  // pieces play the same notes again and again
        for (const Note& note : notes) {
            std::vector<float>& voice = made[{note.pitch, RoundToInt(note.length * 1000)}];
            // Real instruments get brighter with height, but less than by their pitch.
            if (voice.empty()) voice = RenderLayer(layer, {note.pitch, std::sqrt(note.pitch), note.length}, 0, random);
            mix.Add(voice, FramesIn(note.at + layer.at), note.volume, Clamp(track.pan + layer.pan, -1.0f, 1.0f),
                    track.wet * layer.wet);
        }
    }
}

}  // namespace

Samples Synthesize(const SoundRecipe& recipe, const std::vector<SoundRecipe>& instruments, int variant) {
    // Even an empty recipe gets one frame, so the mix has something to hold.
    const int frames = std::max(1, FramesIn(recipe.Length()));
    Mix mix(frames, recipe.stereo ? 2 : 1, recipe.loop);
    Random random(static_cast<uint64_t>(variant));
    for (const SoundLayer& layer : recipe.layers) AddLayer(recipe, layer, random, mix, frames);
    // Instrument i plays track i, so there must not be more instruments than tracks.
    for (size_t i = 0; i < instruments.size(); ++i) AddTrack(recipe, recipe.tracks[i], instruments[i], random, mix);
    mix.AddEcho(recipe.echo);
    mix.AddRoom(recipe.room);
    mix.Finish(recipe.press, recipe.drive);

    const Mix::Channels& channels = mix.Result();
    // The gap in dB as a factor: wanted -20 and measured -26 gives 10^(6/20), about 2.
    const float wanted = std::pow(10.0f, (recipe.loudness - LoudnessOf(channels)) / 20);
    // Starts above zero so that silence doesn't lead to a division by zero.
    float peak = 1e-6f;
    for (const auto& channel : channels) {
        for (const float sample : channel) peak = std::max(peak, std::abs(sample));
    }
    // The smaller gain wins: a sound with high peaks stays softer than its recipe asks rather than
    // being clipped.
    const float gain = Min(wanted, HighestPeak / peak) * 32767;
    // A tenth of the sound, at most 50 ms. Loops get none, since their end runs on into their
    // start.
    const int fade = recipe.loop ? 0 : std::min(frames / 10 + 1, Samples::Rate / 20);  // no sound ends with a click
    Samples samples{static_cast<int>(channels.size()), {}};
    samples.values.reserve(channels.size() * static_cast<size_t>(frames));
    for (int frame = 0; frame < frames; ++frame) {
        // The last frame comes out as exactly 0. With a fade of 0 the first branch is always
        // taken, so nothing is divided by 0.
        const float fading =
            frame < frames - fade ? gain : gain * static_cast<float>(frames - 1 - frame) / static_cast<float>(fade);
        for (const auto& channel : channels) {
            samples.values.push_back(static_cast<int16_t>(std::lrint(channel[static_cast<size_t>(frame)] * fading)));
        }
    }
    return samples;
}

}  // namespace engine
