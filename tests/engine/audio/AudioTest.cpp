#include <doctest/doctest.h>

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/synth/Samples.h"
#include "engine/data/Files.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"

using namespace engine;

namespace {

constexpr float FrameTime = 0.02f;

/// A world that is heard in memory; its one clip is a steady tone of 0.5 s.
struct Fixture {
    Files files{TEST_DATA};
    World world{files};
    Audio& audio;
    const Asset<SoundClip> tone;
    Scene& scene = world.GetScenes().Permanent();

    explicit Fixture(std::unique_ptr<SoundDevice> device = SoundDevice::OpenInMemory())
        : audio(world.AddSystem<Audio>(*world.GetAssets().Get<MixerSettings>("Test"), world.GetTime(),
                                       std::move(device))),
          tone(world.GetAssets().Get<SoundClip>("Tone")) {}

    struct Loudness {
        float left = 0, right = 0;
        float Both() const { return left + right; }
    };
    /// Of the last of so many frames.
    Loudness Listen(int frames) {
        std::vector<int16_t> heard;
        for (int i = 0; i < frames; ++i) {
            world.RunFrame(FrameTime);
            heard = audio.Device()->Render(static_cast<int>(FrameTime * Samples::Rate));
        }
        const auto peak = [&](size_t channel) {
            int highest = 0;
            for (size_t i = channel; i < heard.size(); i += 2) highest = std::max(highest, std::abs(heard[i]));
            return highest < 3 ? 0 : static_cast<float>(highest) / 32768;  // what is less is the device's own noise
        };
        return {peak(0), peak(1)};
    }
    template <class T>
    T& Add(const char* name, Vec3 position = {}) {
        Object& object = scene.Create(name);
        object.Pose().SetPosition(position);
        return object.Add<T>();
    }
    AudioSource& AddTone(Vec3 position) {
        AudioSource& source = Add<AudioSource>("tone", position);
        source.loop = true;
        source.minDistance = 10;
        source.SetClip(tone);
        source.Play();
        return source;
    }
};

/// What a game reads of its sounds while it plays them in all ways.
std::vector<float> PlayEverything(std::unique_ptr<SoundDevice> device) {
    Fixture test(std::move(device));
    SoundPlayer radio(test.audio), engine(test.audio);
    std::vector<float> seen;
    const auto run = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            test.world.RunFrame(0.016f);
            for (const SoundPlayer* each : {&radio, &engine}) seen.push_back(each->IsPlaying() ? each->PlayTime() : -1);
        }
    };
    engine.loop = true;
    engine.pitch = 1.7f;
    for (SoundPlayer* each : {&radio, &engine}) each->SetClip(test.tone);
    radio.SetPlayTime(0.3f);
    radio.Play();
    engine.Play();
    run(5);
    radio.Pause();
    test.world.GetTime().SetScale(0);
    run(5);
    radio.Resume();
    run(20);
    engine.Stop();
    radio.Play();
    run(5);
    return seen;
}

}  // namespace

TEST_CASE("sounds take the same course with and without a device") {
    const std::vector<float> silent = PlayEverything(nullptr);
    CHECK(silent == PlayEverything(SoundDevice::OpenInMemory()));
    const auto radioAt = [&](int frame) { return silent[static_cast<size_t>(frame) * 2]; };
    const auto engineAt = [&](int frame) { return silent[static_cast<size_t>(frame) * 2 + 1]; };
    CHECK(radioAt(0) == doctest::Approx(0.316));
    CHECK(radioAt(4) == doctest::Approx(0.38));
    CHECK(radioAt(9) == -1);  // pauses
    CHECK(radioAt(10) == doctest::Approx(0.396));
    CHECK(radioAt(17) == -1);                      // over after 0.5 s
    CHECK(radioAt(30) == doctest::Approx(0.016));  // begins anew
    CHECK(engineAt(29) == doctest::Approx(std::fmod(30 * 0.016 * 1.7, 0.5)));
    CHECK(engineAt(30) == -1);
}

TEST_CASE_FIXTURE(Fixture, "a sound is heard from its place, and not beyond its distance") {
    AudioListener& listener = Add<AudioListener>("ears");
    AudioSource& source = AddTone({8, 0, 0});
    const Loudness near = Listen(10);
    CHECK(near.right > 0.05f);
    CHECK(near.right > 2 * near.left);
    listener.Owner().Pose().SetRotation(Quat::Euler(0, 180, 0));
    CHECK(Listen(10).left == doctest::Approx(near.right).epsilon(0.1));
    source.Owner().Pose().SetPosition({50, 0, 0});
    CHECK(Listen(10).Both() < 0.3f * near.Both());
    source.Owner().Pose().SetPosition({101, 0, 0});
    CHECK(Listen(10).Both() == 0);
    source.spatialBlend = 0;
    CHECK(Listen(10).Both() > 0.5f * near.Both());
    source.spatialBlend = 1;
    source.Owner().Pose().SetPosition({});
    listener.SetEnabled(false);
    CHECK(Listen(10).Both() == 0);
}

TEST_CASE_FIXTURE(Fixture, "what is far or behind loses its high tones") {
    Add<AudioListener>("ears");
    AudioSource& source = AddTone({});
    source.minDistance = 200;  // here nothing gets softer
    source.maxDistance = 400;
    const auto loudnessAt = [&](float z, float pitch) {
        source.pitch = pitch;
        source.Owner().Pose().SetPosition({0, 0, z});
        return Listen(100).Both();  // the second in which it got there bends its pitch
    };
    const float low = loudnessAt(5, 1), high = loudnessAt(5, 10);
    CHECK(loudnessAt(190, 1) == doctest::Approx(low).epsilon(0.1));
    CHECK(loudnessAt(190, 10) < 0.6f * high);
    CHECK(loudnessAt(-5, 1) == doctest::Approx(low).epsilon(0.1));
    CHECK(loudnessAt(-5, 10) < 0.8f * high);
}

TEST_CASE_FIXTURE(Fixture, "walls answer what sounds at a place, not what sounds at the ear") {
    Add<AudioListener>("ears");
    AudioSource& source = AddTone({0, 0, 5});
    const auto tailOf = [&](float spatialBlend, SoundDevice::Walls walls) {
        source.spatialBlend = spatialBlend;
        audio.SetWalls(walls);
        source.Play();
        Listen(25);
        source.Stop();
        return Listen(12).Both();  // 0.24 s later
    };
    const SoundDevice::Walls street{.volume = 0.5f, .decay = 1.3f, .delay = 0.04f}, open;
    CHECK(tailOf(1, open) == 0);
    CHECK(tailOf(1, street) > 0.002f);
    Listen(100);
    CHECK(tailOf(0, street) == 0);

    // A near wall answers sooner, also when he has just come from a far one.
    const auto soonAfter = [&](float delay) {
        Listen(150);
        audio.SetWalls({.volume = 1, .decay = street.decay, .delay = delay});
        Listen(10);
        source.Play();
        Listen(3);
        source.Stop();
        return Listen(8).Both();
    };
    source.spatialBlend = 1;
    CHECK(soonAfter(0.3f) == 0);
    CHECK(soonAfter(0.02f) > 0.002f);
}

TEST_CASE_FIXTURE(Fixture, "what comes closer sounds higher, what goes away lower") {
    Add<AudioListener>("ears");
    AudioSource& source = AddTone({});
    const auto tones = [&](float speed) {  // a second
        int crossings = 0;
        for (int frame = 0; frame < 100; ++frame) {
            source.Owner().Pose().SetPosition({0, 0, 50 + speed * FrameTime * static_cast<float>(frame - 50)});
            world.RunFrame(FrameTime);
            const std::vector<int16_t> heard = audio.Device()->Render(static_cast<int>(FrameTime * Samples::Rate));
            if (frame < 50) continue;  // it gathers speed
            for (size_t i = 2; i < heard.size(); i += 2) crossings += heard[i - 2] < 0 && heard[i] >= 0;
        }
        return crossings;
    };
    CHECK(tones(0) == doctest::Approx(440).epsilon(0.03));
    CHECK(tones(-30) == doctest::Approx(440 * 343 / (343 - 30.0)).epsilon(0.03));
    CHECK(tones(30) == doctest::Approx(440 * 343 / (343 + 30.0)).epsilon(0.03));
}

TEST_CASE_FIXTURE(Fixture, "groups and snapshots set the volume, also while the game stands still") {
    world.GetTime().SetScale(0);
    SoundPlayer player(audio);
    player.spatialBlend = 0;
    player.loop = true;
    player.group = "Effect";
    player.SetClip(tone);
    player.Play();
    const float full = Listen(10).left;
    audio.GetMixer().SetParameter("effectVol", -6.02f);
    CHECK(Listen(10).left == doctest::Approx(full / 2).epsilon(0.02));
    audio.GetMixer().TransitionTo("Pause", 0.1f);
    CHECK(Listen(10).left == 0);
    player.group = "Music";
    CHECK(Listen(10).left == doctest::Approx(full).epsilon(0.02));
    audio.GetMixer().SetParameter("masterVol", -80);
    CHECK(Listen(10).left == 0);
    CHECK_THROWS_WITH(audio.GetMixer().SetParameter("efectVol", 0), "the mixer has no parameter \"efectVol\"");
}

TEST_CASE_FIXTURE(Fixture, "the nearest of too many sounds are heard") {
    Add<AudioListener>("ears");
    for (int i = 0; i < 300; ++i) AddTone({0, 0, 60}).volume = 0.1f;
    Listen(10);
    AudioSource& near = AddTone({5, 0, 0});
    const Loudness with = Listen(10);
    CHECK(with.right > with.left + 0.05f);
    near.Stop();
    const Loudness without = Listen(10);
    CHECK(without.right == doctest::Approx(without.left).epsilon(0.01));
}

TEST_CASE_FIXTURE(Fixture, "stopping fades instead of clicking, and a sound that was let go frees its voice") {
    SoundPlayer player(audio);
    player.spatialBlend = 0;
    player.loop = true;
    player.SetClip(tone);
    std::vector<int16_t> heard;
    const auto hear = [&](int frames) {
        for (int i = 0; i < frames; ++i) {
            world.RunFrame(FrameTime);
            const std::vector<int16_t> more = audio.Device()->Render(960);
            heard.insert(heard.end(), more.begin(), more.end());
        }
    };
    player.Play();
    hear(3);
    player.Stop();
    hear(5);
    int step = 0;
    for (size_t i = 2; i < heard.size(); ++i) step = std::max(step, std::abs(heard[i] - heard[i - 2]));
    CHECK(step < 32768 * 2 * Pi * 440 / Samples::Rate * 0.3f);  // as steep as the tone itself
    CHECK(std::abs(heard.back()) < 3);
    for (int i = 0; i < 500; ++i) {
        player.PlayOnce(tone);
        Listen(2);
    }
    CHECK(Listen(1).left > 0.05f);
    CHECK(Listen(30).left == 0);
}

TEST_CASE_FIXTURE(Fixture, "of long pieces only the last two stay in memory, and each can be heard again") {
    SoundPlayer radio(audio);
    radio.spatialBlend = 0;
    const auto pieceOf = [&](const char* name) { return world.GetAssets().Get<SoundClip>(name); };
    const auto isThere = [&](const char* name) {
        return pieceOf(name)->GetSamples(0, SoundClip::Patience::ReturnsAtOnce) != nullptr;
    };
    for (const char* name : {"Piece/A", "Piece/B", "Piece/A", "Piece/C", "Piece/B"}) {
        CAPTURE(name);
        radio.SetClip(pieceOf(name));
        radio.Play();
        CHECK(Listen(10).left > 0.05f);
    }
    CHECK(isThere("Piece/B"));
    CHECK(isThere("Piece/C"));
    CHECK_FALSE(isThere("Piece/A"));
}

TEST_CASE_FIXTURE(Fixture, "data puts sounds onto objects, which are silent while they are inactive") {
    Object& object = world.GetTemplates().Get("Radio").Copy(scene, {});
    AudioSource& source = *FindComponent<AudioSource>(object);
    source.spatialBlend = 0;
    source.Play();
    CHECK(Listen(5).left > 0.05f);
    object.SetActive(false);
    source.Play();
    CHECK_FALSE(source.IsPlaying());
    CHECK(Listen(10).left == 0);
    object.SetActive(true);
    source.Play();
    CHECK(Listen(5).left > 0.05f);
    object.Destroy();
    CHECK(Listen(10).left == 0);
}
