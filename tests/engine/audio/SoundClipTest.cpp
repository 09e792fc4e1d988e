#include <doctest/doctest.h>

#include <cmath>
#include <map>

#include "engine/audio/SoundClip.h"
#include "engine/audio/synth/Loudness.h"
#include "engine/audio/synth/Music.h"
#include "engine/audio/synth/Samples.h"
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

}  // namespace

TEST_CASE("each sound of the game is as loud as its kind, is not cut off, and neither ends nor loops with a click") {
    const Files files(GAME_DATA);
    Assets assets(files);
    const std::vector<std::string> names = files.List(SoundClip::folder);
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
