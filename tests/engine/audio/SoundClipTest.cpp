#include <doctest/doctest.h>

#include <cmath>
#include <complex>
#include <map>

#include "engine/audio/SoundClip.h"
#include "engine/audio/synth/Loudness.h"
#include "engine/audio/synth/Music.h"
#include "engine/audio/synth/Samples.h"
#include "engine/audio/synth/Synthesizer.h"
#include "engine/data/Files.h"
#include "engine/data/Value.h"

using namespace engine;

namespace {

struct Measures {
    float loudness = 0, peak = 0;
    float seam = 0;         ///< step from the last sample to the first
    float largestStep = 0;  ///< between any two others
    float end = 0;          ///< what is left at the end
};

Measures Measure(const Samples& samples) {
    const auto count = static_cast<size_t>(samples.channels);
    std::vector<std::vector<float>> channels(count);
    for (size_t i = 0; i < samples.values.size(); ++i) {
        channels[i % count].push_back(static_cast<float>(samples.values[i]) / 32768);
    }
    Measures measures;
    measures.loudness = LoudnessOf(channels);
    for (const std::vector<float>& channel : channels) {
        for (size_t i = 0; i < channel.size(); ++i) {
            measures.peak = std::max(measures.peak, std::abs(channel[i]));
            if (i > 0) measures.largestStep = std::max(measures.largestStep, std::abs(channel[i] - channel[i - 1]));
        }
        measures.seam = std::max(measures.seam, std::abs(channel.front() - channel.back()));
        measures.end = std::max(measures.end, std::abs(channel.back()));
    }
    return measures;
}

/// How strong the tones around this one are from there on, in dB.
float LevelAt(const Samples& samples, float hertz, float from = 0) {
    constexpr int Window = 4800;
    float power = 1e-6f;
    for (size_t at = static_cast<size_t>(from * Samples::Rate); at + Window <= samples.values.size(); at += Window) {
        std::complex<double> sum = 0;
        for (size_t i = at; i < at + Window; ++i) {
            sum += std::polar<double>(samples.values[i], 2 * M_PI * hertz * static_cast<double>(i) / Samples::Rate);
        }
        power += static_cast<float>(std::norm(sum));
    }
    return 10 * std::log10(power);
}

}  // namespace

TEST_CASE("each sound of the game is as loud as its kind, is not cut off, and neither ends nor loops with a click") {
    const Files files(GAME_DATA);
    Assets assets(files);
    const std::vector<std::string> names = files.List(SoundClip::Folder);
    for (const std::string& name : names) {  // the long ones are made side by side
        assets.Get<SoundClip>(name)->GetSamples(0, SoundClip::Patience::ReturnsAtOnce);
    }
    CHECK(assets.Mistakes().empty());
    std::map<std::string, float> loudnessOfKind;
    for (const std::string& name : names) {
        CAPTURE(name);
        const Asset<SoundClip> clip = assets.Get<SoundClip>(name);
        const Measures measures = Measure(*clip->GetSamples(0, SoundClip::Patience::Waits));
        CHECK(measures.peak < 0.95f);
        if (clip->IsLoop()) {
            CHECK(measures.seam <= measures.largestStep);
        } else {
            CHECK(measures.end < 0.001f);
        }
        const std::string kind = name.substr(0, name.find('/'));
        if (kind == "Instrument") continue;
        const float usual = loudnessOfKind.try_emplace(kind, measures.loudness).first->second;
        CHECK(measures.loudness == doctest::Approx(usual).epsilon(0.02));
    }
}

TEST_CASE("the variants of a sound take turns, and each is the same every time") {
    const Files files(GAME_DATA);
    Assets assets(files), again(files);
    const auto samplesOf = [](Assets& from, int turn) {
        return from.Get<SoundClip>("Step/Asphalt")->GetSamples(turn, SoundClip::Patience::Waits)->values;
    };
    CHECK(samplesOf(assets, 1) != samplesOf(assets, 2));
    CHECK(samplesOf(assets, 2) == samplesOf(again, 2));
    CHECK(samplesOf(assets, 2) == samplesOf(assets, 6));
}

TEST_CASE("coloured noise falls with each octave") {
    SoundRecipe recipe;
    recipe.length = 20;
    recipe.layers.resize(1);
    for (const auto& [wave, fall] : {std::pair(Waveform::Noise, 0), {Waveform::Pink, 3}, {Waveform::Brown, 6}}) {
        CAPTURE(fall);
        recipe.layers[0].wave = wave;
        const Samples samples = Synthesize(recipe, {}, 0);
        float low = 0, high = 0;
        for (int i = 0; i < 10; ++i) {  // chance evens out
            low += LevelAt(samples, 200 + 10 * static_cast<float>(i)) / 10;
            high += LevelAt(samples, 3200 + 160 * static_cast<float>(i)) / 10;
        }
        CHECK(std::abs(low - high - 4 * static_cast<float>(fall)) < 2);
    }
}

TEST_CASE("what is struck rings at the pitch of its modes when the blow is long over") {
    SoundRecipe recipe;
    recipe.layers.resize(1);
    recipe.layers[0].wave = Waveform::Noise;
    recipe.layers[0].length = 0.02f;
    recipe.layers[0].modes.resize(2);
    recipe.layers[0].modes[0].pitch = 500;
    recipe.layers[0].modes[1].pitch = 1700;
    CHECK(recipe.Length() == doctest::Approx(0.32));
    const Samples samples = Synthesize(recipe, {}, 0);
    for (const float pitch : {500.0f, 1700.0f}) {
        CHECK(LevelAt(samples, pitch, 0.1f) > LevelAt(samples, pitch * 1.4f, 0.1f) + 20);
    }
}

TEST_CASE("bars become notes") {
    SoundRecipe recipe;
    recipe.tempo = 60;
    recipe.bars = 4;
    SoundTrack track;
    track.bars = {"A4 - . a5", "C4+Eb4 X"};
    track.order = "ab.";
    const std::vector<Note> notes = NotesOf(recipe, track);
    REQUIRE(notes.size() == 7);  // a, b, a pause, and a again
    CHECK(notes[0].length == 2);
    CHECK(notes[1].at == 3);
    CHECK(notes[1].pitch == 2);
    CHECK(notes[1].volume < notes[0].volume);
    CHECK(notes[3].pitch / notes[2].pitch == doctest::Approx(std::exp2(3 / 12.0)));
    CHECK(notes[4].pitch == 1);
    CHECK(notes[5].at == 12);
    for (const char* wrong : {"H4", "A", "A44", "Cx4"}) {
        track.bars[0] = wrong;
        CHECK_THROWS_AS(NotesOf(recipe, track), DataError);
    }
}
