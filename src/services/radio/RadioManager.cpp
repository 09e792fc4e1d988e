#include "core/Manager.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Random.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/radio/IRadioManager.h"
#include "services/radio/RadioStationInfo.h"

namespace Vontra::Zan::Global::Sound::Radio {

class RadioManager final : public Component, public virtual IRadioManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<Random> random;

    Ref<AudioSource> FIELD(radioSource);

    enum class RadioState { Disabled, Stop, Play, Pause };  // "Stop": the station has nothing to play
    /// What was on when the player left a station.
    struct TrackTimer {
        int LastTrackNumber = 0;
        float TrackProgress = 0;       // s
        double LastListeningTime = 0;  // s of game time
    };
    struct Station {
        const RadioStationInfo* info;
        TrackTimer timer;
    };
    std::vector<Station> stations;
    int currentStation = 0;
    int currentTrack = 0;
    RadioState currentState = RadioState::Disabled;

    void PostResolved() override {
        for (const auto* info : databaseManager->GetAllInfoByType<RadioStationInfo>()) stations.push_back({info, {}});
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&RadioManager::OnSceneUnload>(this));
        canvasManager->AddListener<PauseActivateEvent>(On<&RadioManager::OnPause>(this));
        canvasManager->AddListener<PauseDeactivateEvent>(On<&RadioManager::OnResume>(this));
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType == SceneType::Mission) SetActiveRadio(false);
    }
    void OnPause() {
        if (currentState != RadioState::Play) return;
        radioSource->Pause();
        currentState = RadioState::Pause;
    }
    void OnResume() {
        if (currentState != RadioState::Pause) return;
        radioSource->Resume();
        currentState = RadioState::Play;
    }
    void OnFrame() override {
        if (currentState == RadioState::Play && !radioSource->IsPlaying()) PlayTrack(PickTrack(), 0);
    }

    const std::vector<Asset<SoundClip>>& Tracks() const { return stations[currentStation].info->audioClips; }

    void SetActiveRadio(bool status) override {
        if (!status) return FallSilent(RadioState::Disabled);
        if (stations.empty()) return FallSilent(RadioState::Stop);
        currentStation = random->Range(0, static_cast<int>(stations.size()));
        PlaySomewhere();
    }

    void SwitchStation(bool nextStation) override {
        if (currentState == RadioState::Disabled || stations.empty()) return;
        const double now = GetTime().Now();
        stations[currentStation].timer = {currentTrack, radioSource->PlayTime(), now};
        const int count = static_cast<int>(stations.size());
        currentStation = (currentStation + (nextStation ? 1 : count - 1)) % count;
        if (Tracks().empty()) return FallSilent(RadioState::Stop);
        const TrackTimer& timer = stations[currentStation].timer;
        const float place = timer.TrackProgress + static_cast<float>(now - timer.LastListeningTime);
        if (place < Tracks()[timer.LastTrackNumber]->Length()) {
            PlayTrack(timer.LastTrackNumber, place);
        } else {
            PlaySomewhere();
        }
    }

    void FallSilent(RadioState state) {
        currentState = state;
        radioSource->Stop();
    }
    /// Another one than before, if there is any.
    int PickTrack() const {
        const int count = static_cast<int>(Tracks().size()), picked = random->Range(0, count);
        return picked == currentTrack ? (picked + 1) % count : picked;
    }
    void PlaySomewhere() {
        if (Tracks().empty()) return FallSilent(RadioState::Stop);
        const int track = PickTrack();
        PlayTrack(track, random->Range(0.0f, Tracks()[track]->Length()));
    }
    void PlayTrack(int track, float seconds) {
        currentTrack = track;
        radioSource->SetClip(Tracks()[track]);
        radioSource->SetPlayTime(seconds);
        radioSource->Play();
        currentState = RadioState::Play;
    }

    void FillContentForRadioView(Image& radioIcon, Text& radioName) const override {
        if (stations.empty()) return;
        const RadioStationInfo& info = *stations[currentStation].info;
        radioIcon.SetDrawing(info.logoSprite);
        radioName.SetText(info.IsSilence() ? localizationManager->Translate(info.GetName()) : info.GetName());
    }
};

}  // namespace Vontra::Zan::Global::Sound::Radio
