#include <doctest/doctest.h>

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Scalar.h"
#include "services/content/IDatabaseManager.h"
#include "services/radio/IRadioManager.h"
#include "services/radio/RadioStationInfo.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/canvasmanager/FakeCanvasManager.h"

using namespace Vontra;

namespace {

struct Canvas : FakeCanvasManager {
    template <class Event>
    void Announce() {
        RaiseEvent<Event>({});
    }
};

/// The stations of the game.
struct Fixture {
    FakeLoadSceneManager scenes;
    Canvas canvas;
    TestContext test{scenes, canvas};
    Audio& audio =
        test.world.AddSystem<Audio>(*test.world.GetAssets().Get<MixerSettings>("Game"), test.world.GetTime(), nullptr);
    AudioSource& source = test.scene.Create("Source").Add<AudioSource>();
    IDatabaseManager& database = test.Start<IDatabaseManager>();
    IRadioManager& radio = test.Start<IRadioManager>("{radioSource: 'Source'}");

    /// To a moment when its track won't end within that time.
    void TurnOnFor(float seconds) {
        do radio.SetActiveRadio(true);
        while (!source.IsPlaying() || source.Clip()->Length() - source.PlayTime() < seconds);
    }
    bool IsOn(const RadioStationInfo& station) const {
        if (station.IsSilence()) return !source.IsPlaying();
        for (const Asset<SoundClip>& clip : station.audioClips) {
            if (source.Clip() == clip) return source.IsPlaying();
        }
        return false;
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "a station goes on while others are heard") {
    TurnOnFor(35);
    const Asset<SoundClip> track = source.Clip();
    const float place = source.PlayTime();
    radio.SwitchStation(true);
    CHECK_FALSE((source.IsPlaying() && source.Clip() == track));
    test.Run(20);
    test.world.GetTime().SetScale(0);  // its time is that of the game
    test.Run(10);
    radio.SwitchStation(false);
    CHECK(source.Clip() == track);
    CHECK(source.PlayTime() == doctest::Approx(place + 20).epsilon(0.01));

    test.world.GetTime().SetScale(1);
    radio.SwitchStation(true);
    test.Run(track->Length());
    radio.SwitchStation(false);  // that track is over: it is somewhere in whichever comes now
    CHECK(source.PlayTime() < source.Clip()->Length());
    CHECK(source.IsPlaying());
}

TEST_CASE_FIXTURE(Fixture, "the dial goes round past a place of silence, and when a track ends another one begins") {
    const auto stations = database.GetAllInfoByType<RadioStationInfo>();
    REQUIRE(stations.size() == 4);
    CHECK(std::ranges::count_if(stations, &RadioStationInfo::IsSilence) == 1);
    TurnOnFor(0);
    size_t on = 0;
    while (!IsOn(*stations[on])) ++on;
    for (const bool next : {true, true, true, true, true, false, false, false, false, false}) {
        radio.SwitchStation(next);
        test.Run(0.1f);
        on = (on + (next ? 1 : 3)) % 4;
        CHECK(IsOn(*stations[on]));
    }
    const Asset<SoundClip> track = source.Clip();
    test.Run(track->Length() - source.PlayTime() + 0.1f);
    CHECK(source.Clip() != track);
    CHECK(IsOn(*stations[on]));
    CHECK(source.PlayTime() < 0.2f);
}

TEST_CASE_FIXTURE(Fixture, "the radio pauses under the menu, and is off outside of a mission") {
    TurnOnFor(10);
    canvas.Announce<PauseActivateEvent>();
    const float place = source.PlayTime();
    test.Run(1);
    CHECK_FALSE(source.IsPlaying());
    canvas.Announce<PauseDeactivateEvent>();
    CHECK(source.IsPlaying());
    CHECK(source.PlayTime() == place);

    scenes.Announce<UnloadSceneEvent>(SceneType::Location);
    CHECK(source.IsPlaying());
    scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
    canvas.Announce<PauseActivateEvent>();
    canvas.Announce<PauseDeactivateEvent>();
    radio.SwitchStation(true);
    test.Run(0.1f);
    CHECK_FALSE(source.IsPlaying());
}
