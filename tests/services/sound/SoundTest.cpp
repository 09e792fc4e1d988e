#include <doctest/doctest.h>

#include <algorithm>

#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Log.h"
#include "services/content/IDatabaseManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/sound/IChannelManager.h"
#include "services/sound/ISoundManager.h"
#include "services/sound/ISoundVolumeManager.h"
#include "services/sound/SoundInfo.h"
#include "tests/Game.h"
#include "tests/TestContext.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;

namespace {

class Dialog final : public Component, public ISoundPauseChanger {
    COMPONENT()
};

/// The sounds of the game, but only one of each kind at a time.
struct Fixture {
    FakeLoadSceneManager scenes;
    FakePlayerManager player;
    FakePreferenceManager preferences;
    TestContext test{scenes, player, preferences};
    Audio& audio =
        test.world.AddSystem<Audio>(*test.world.GetAssets().Get<MixerSettings>("Game"), test.world.GetTime(), nullptr);
    IDatabaseManager& database = test.Start<IDatabaseManager>();
    IPoolManager& pools = test.Start<IPoolManager>();
    ISoundManager& sounds = test.Start<ISoundManager>();

    Fixture() {
        test.Start<Zan::Global::Sound::IChannelManager>("{defaultQuantityLimit: 1}");
        scenes.mission = "Mission0";
        scenes.Announce<LoadSceneEvent>(SceneType::Location);
    }

    /// Those that are in use, with the newest last.
    std::vector<AudioSource*> Sources() {
        std::vector<AudioSource*> sources;
        for (const Object* root : test.scene.Roots()) {
            if (auto* source = FindComponent<AudioSource>(*root)) sources.push_back(source);
        }
        return sources;
    }
};

}  // namespace

TEST_CASE("every sound of the game can be played, and loops only where its source does") {
    TestContext test;
    const auto sounds = test.Start<IDatabaseManager>().GetAllInfoByType<SoundInfo>();
    REQUIRE(!sounds.empty());
    for (const SoundInfo* sound : sounds) {
        CAPTURE(sound->GetName());
        REQUIRE(sound->sourcePrefab);
        const auto* const source = sound->sourcePrefab.Find<AudioSource>();
        REQUIRE(source);
        CHECK(!sound->clips.empty());
        for (const Asset<SoundClip>& clip : sound->clips) CHECK(clip->IsLoop() == source->loop);
    }
}

TEST_CASE_FIXTURE(Game, "the city sounds as long as the mission lasts") {
    LogCapture log;
    Get<IGameModeManager>().RunGameMode("GlobalGame");
    Run(1);
    auto& sounds = Get<ISoundManager>();
    const Vec3 player = SceneContext::Instance(world).GetBean<IPlayerManager>().GetPlayerPosition();
    std::vector<int> playbacks;
    for (const SoundInfo* sound : Get<IDatabaseManager>().GetAllInfoByType<SoundInfo>()) {
        sounds.PlayOneShotUI(sound->GetName());
        playbacks.push_back(sounds.Play(sound->GetName(), player));
    }
    const auto isPlaying = [&](int id) { return sounds.IsPlaying(id); };
    CHECK(std::count_if(playbacks.begin(), playbacks.end(), isPlaying) > 50);
    Run(1);
    Get<IGameModeManager>().RunGameMode("None");
    Run(1);
    CHECK(std::none_of(playbacks.begin(), playbacks.end(), isPlaying));
    CHECK(log.Take() == std::vector<std::string>());
}

TEST_CASE_FIXTURE(Fixture, "where there are enough sounds of a kind, the one that will be missed least gives way") {
    const struct {
        const char* sound;
        float oldDistance, newDistance;  // m from the player
        bool givesWay;
    } cases[] = {
        {"Environment/Fire", 30, 10, true},      // it is farther away
        {"Environment/Fire", 10, 30, false},     // it never ends by itself
        {"Environment/Jumper", 10, 30, true},    // it would have ended soon
        {"Environment/Jumper", 0.5, 30, false},  // it is right here
        {"Environment/Fire", 1.2, 0.1, false},   // both are
        {"Ambient/City", 30, 10, false},         // it is everywhere
        {"Pickup/Money", 10, 30, true},
    };
    for (const auto& each : cases) {
        CAPTURE(each.sound);
        CAPTURE(each.oldDistance);
        const int old = sounds.Play(each.sound, Vec3(each.oldDistance, 0, 0));
        REQUIRE(sounds.IsPlaying(old));
        const int next = sounds.Play(each.sound, Vec3(0, 0, each.newDistance));
        CHECK(sounds.IsPlaying(old) != each.givesWay);
        CHECK(sounds.IsPlaying(next) == each.givesWay);
        CHECK((next == ISoundManager::NoPlayback) != each.givesWay);
        sounds.Stop(old);
        sounds.Stop(next);
        CHECK(Sources().empty());
    }
}

TEST_CASE_FIXTURE(Fixture, "a sound follows its target, ends in real time, and leaves its source as new") {
    CHECK(sounds.Play("None") == ISoundManager::NoPlayback);
    CHECK(sounds.Play("") == ISoundManager::NoPlayback);
    CHECK_THROWS(sounds.Play("Environment/Silence"));

    Object& car = test.scene.Create("Car");
    const int id = sounds.Play("Environment/Jumper", car, 1);
    car.Pose().SetPosition({0, 0, 7});
    test.world.GetTime().SetScale(0);
    test.Run(0.1f);
    CHECK(sounds.GetDistanceToPoint(id, {}) == doctest::Approx(7));
    sounds.SetParams(id, 0.5f, 2);
    sounds.SetSpatialBlend(id, 0.5f);
    CHECK(sounds.GetDistanceToPoint(id, {}) == doctest::Approx(3.5f));
    car.Destroy();
    const float rest = sounds.GetTimeToEnd(id);
    CHECK(rest == doctest::Approx(0.7f + 1 - 0.1f));
    test.Run(rest - 0.1f);
    CHECK(sounds.IsPlaying(id));
    test.Run(0.2f);
    CHECK_FALSE(sounds.IsPlaying(id));
    CHECK(Sources().empty());

    sounds.Play("Environment/Jumper");
    const AudioSource& source = *Sources().back();
    CHECK(source.volume == 1);
    CHECK(source.pitch == 1);
    CHECK(source.spatialBlend == 1);
}

TEST_CASE_FIXTURE(Fixture, "one sound fades into another") {
    const int city = sounds.Play("Ambient/City");
    const int beach = sounds.CrossfadeTo(city, "Ambient/Beach", 2);
    const std::vector<AudioSource*> sources = Sources();
    REQUIRE(sources.size() == 2);
    CHECK(sources[1]->volume == 0);
    test.Run(1);
    CHECK(sources[0]->volume == doctest::Approx(0.5f));
    CHECK(sources[1]->volume == doctest::Approx(0.5f));
    test.Run(1.1f);
    CHECK_FALSE(sounds.IsPlaying(city));
    CHECK(sounds.IsPlaying(beach));
    CHECK(sources[1]->volume == 1);
    CHECK(sounds.CrossfadeTo(city, "Ambient/City", 2) == ISoundManager::NoPlayback);
}

TEST_CASE_FIXTURE(Fixture, "the end of a mission ends its sounds") {
    const int fire = sounds.Play("Environment/Fire");
    scenes.Announce<UnloadSceneEvent>(SceneType::Location);
    CHECK(sounds.IsPlaying(fire));
    scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
    CHECK_FALSE(sounds.IsPlaying(fire));
    CHECK(sounds.IsPlaying(sounds.Play("Environment/Fire")));
}

TEST_CASE_FIXTURE(Fixture, "volumes are kept from run to run, and the city is silent while someone pauses it") {
    auto& volumes = test.Start<ISoundVolumeManager>();
    const Mixer& mixer = audio.GetMixer();
    CHECK(mixer.Parameter("effectVol") == doctest::Approx(-6.0206f));
    volumes.SetEffectVolume(1);
    volumes.SetMusicVolume(0);
    volumes.SetEnableSoundsStatus(false);
    CHECK(mixer.Parameter("musicVol") == -80);
    CHECK(mixer.Parameter("masterVol") == -80);

    TestContext nextRun(preferences);
    const Mixer& nextMixer =
        nextRun.world
            .AddSystem<Audio>(*nextRun.world.GetAssets().Get<MixerSettings>("Game"), nextRun.world.GetTime(), nullptr)
            .GetMixer();
    const auto& nextVolumes = nextRun.Start<ISoundVolumeManager>();
    CHECK(nextVolumes.GetEffectVolume() == 1);
    CHECK(nextVolumes.GetMusicVolume() == 0);
    CHECK_FALSE(nextVolumes.GetEnableSoundStatus());
    CHECK(nextMixer.Parameter("musicVol") == -80);

    volumes.SetEnableSoundsStatus(true);
    Dialog& question = test.scene.Create("Question").Add<Dialog>();
    Dialog& reward = test.scene.Create("Reward").Add<Dialog>();
    sounds.SetPause(question, true);
    sounds.SetPause(question, true);
    sounds.SetPause(reward, true);
    test.Run(0.2f);
    CHECK(mixer.VolumeOf("Effect") == 0);
    CHECK(mixer.VolumeOf("Sound") > 0);
    sounds.SetPause(question, false);
    test.Run(0.2f);
    CHECK(mixer.VolumeOf("Effect") == 0);
    reward.Owner().Destroy();
    test.Run(0.2f);
    CHECK(mixer.VolumeOf("Effect") == 1);
}

TEST_CASE_FIXTURE(Fixture, "the player hears with the ears that were chosen last") {
    const auto ears = [&](const char* name) { return &test.scene.Create(name).Add<AudioListener>(); };
    AudioListener *menu = ears("Menu"), *camera = ears("Camera"), *cutscene = ears("Cutscene");
    const auto hears = [&] {
        return std::string(menu->IsEnabled() ? "menu " : "") + (camera->IsEnabled() ? "camera " : "") +
               (cutscene->IsEnabled() ? "cutscene " : "");
    };
    cutscene->SetEnabled(false);
    sounds.SetDefaultAudioListener(menu);
    sounds.SetDefaultAudioListener(camera);
    CHECK(hears() == "camera ");
    sounds.SetCustomAudioListener(cutscene);
    sounds.SetCustomAudioListener(nullptr);
    CHECK(hears() == "cutscene ");
    sounds.SetDefaultAudioListener(nullptr);
    CHECK(hears() == "camera ");
}
