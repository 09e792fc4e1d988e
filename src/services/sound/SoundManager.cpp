#include <algorithm>
#include <limits>

#include "core/Manager.h"
#include "core/chance/Pick.h"
#include "core/pool/IPoolManager.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/math/Scalar.h"
#include "engine/objects/ObjectReader.h"
#include "engine/objects/Time.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/IChannelManager.h"
#include "services/sound/ISoundManager.h"
#include "services/sound/SoundInfo.h"
#include "services/sound/SoundType.h"

namespace Vontra::Zan::Global::Sound {

class SoundManager final : public Component, public virtual ISoundManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IChannelManager> channelManager;
    Inject<Audio> audio;
    Inject<Time> time;

    Ref<AudioSource> FIELD(uiSoundEmitter);

    struct Playback {
        int id;
        Ref<AudioSource> source;  // from a pool
        double expireTime;        // s of real time
        float defaultVolume, defaultPitch, defaultSpatialBlend;
        Ref<const Object> target;  // to follow
    };
    struct Crossfade {
        int from, to;
        float time;  // s
        float progress = 0;
    };
    std::vector<Playback> playbacks;  // by id
    std::vector<Crossfade> crossfades;
    int lastPlaybackId = 0;
    Random chance;  // its own: what is only heard must not change what happens

    std::vector<Ref<ISoundPauseChanger>> pauseChangers;
    bool isPaused = false;
    Ref<AudioListener> defaultAudioListener, customAudioListener;

    /// Channels start later, with the help of this one.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPoolManager, ILoadSceneManager, IDatabaseManager>();
    }
    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&SoundManager::OnSceneUnload>(this));
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType != SceneType::Mission) return;
        while (!playbacks.empty()) Stop(playbacks.back().id);
    }

    void OnAfterFrame() override {
        for (size_t i = playbacks.size(); i-- > 0;) {
            const Playback& playback = playbacks[i];
            if (IsExpired(playback)) {
                Stop(playback.id);
            } else if (playback.target) {
                playback.source->Pose().SetPosition(playback.target->Pose().Position());
            }
        }
        AdvanceCrossfades();
        if (std::erase_if(pauseChangers, [](const auto& changer) { return !changer; }) > 0) RefreshPause();
    }
    bool IsExpired(const Playback& playback) const {
        return !playback.source || (!playback.source->loop && time->UnscaledNow() >= playback.expireTime);
    }

    // Playing

    static bool IsNone(const std::string& type) { return type.empty() || type == SoundType::None; }

    void PlayOneShotUI(const std::string& type) override {
        if (!IsNone(type)) uiSoundEmitter->PlayOnce(PickClip(databaseManager->GetInfo<SoundInfo>(type)));
    }

    int Play(const std::string& type, Vec3 position, const Object* target, float additionalClipLength) override {
        if (IsNone(type)) return NoPlayback;
        const SoundInfo& info = databaseManager->GetInfo<SoundInfo>(type);
        if (target) position = target->Pose().Position();
        if (!channelManager->FillChannelWith(info.sourcePrefab, lastPlaybackId + 1, position)) return NoPlayback;
        return Begin(info, position, target, additionalClipLength);
    }

    int Begin(const SoundInfo& info, Vec3 position, const Object* target, float additionalClipLength) {
        AudioSource& source = *poolManager->GetFromPool<AudioSource>(info.sourcePrefab, position);
        const Asset<SoundClip> clip = PickClip(info);
        const double expireTime = time->UnscaledNow() + clip->Length() + additionalClipLength;
        playbacks.push_back(
            {++lastPlaybackId, &source, expireTime, source.volume, source.pitch, source.spatialBlend, target});
        source.SetClip(clip);
        source.Play();
        return lastPlaybackId;
    }
    Asset<SoundClip> PickClip(const SoundInfo& info) { return *RandomElement(info.clips, chance); }

    void Stop(int playbackId) override {
        const Playback* const found = Find(playbackId);
        if (!found) return;
        const Playback playback = *found;
        playbacks.erase(playbacks.begin() + (found - playbacks.data()));
        channelManager->ClearChannelFrom(playbackId);
        if (!playback.source) return;
        AudioSource& source = *playback.source;
        source.SetClip({});
        source.volume = playback.defaultVolume;
        source.pitch = playback.defaultPitch;
        source.spatialBlend = playback.defaultSpatialBlend;
        poolManager->ReturnToPool(&source);
    }

    int CrossfadeTo(int playbackId, const std::string& type, float seconds) override {
        if (IsNone(type) || !Find(playbackId)) return NoPlayback;
        const int next = Begin(databaseManager->GetInfo<SoundInfo>(type), {}, nullptr, 0);
        SetVolume(next, 0);
        crossfades.push_back({playbackId, next, seconds});
        return next;
    }
    void AdvanceCrossfades() {
        for (Crossfade& fade : crossfades) {
            fade.progress = fade.time > 0 ? Min(1, fade.progress + time->UnscaledDelta() / fade.time) : 1;
            SetVolume(fade.from, 1 - fade.progress);
            SetVolume(fade.to, fade.progress);
            if (fade.progress == 1) Stop(fade.from);
        }
        std::erase_if(crossfades, [](const Crossfade& fade) { return fade.progress == 1; });
    }

    // What plays

    /// Null when it doesn't play.
    Playback* Find(int playbackId) {
        const auto found = std::lower_bound(playbacks.begin(), playbacks.end(), playbackId,
                                            [](const Playback& playback, int id) { return playback.id < id; });
        return found != playbacks.end() && found->id == playbackId ? &*found : nullptr;
    }
    const Playback* Find(int playbackId) const { return const_cast<SoundManager*>(this)->Find(playbackId); }
    AudioSource* SourceOf(int playbackId) const {
        const Playback* const playback = Find(playbackId);
        return playback ? playback->source.Get() : nullptr;
    }

    bool IsPlaying(int playbackId) const override { return Find(playbackId); }
    float GetTimeToEnd(int playbackId) const override {
        const Playback* const playback = Find(playbackId);
        if (!playback || !playback->source) return 0;
        if (playback->source->loop) return std::numeric_limits<float>::infinity();
        return Max(0, static_cast<float>(playback->expireTime - time->UnscaledNow()));
    }
    float GetDistanceToPoint(int playbackId, Vec3 point) const override {
        const AudioSource* const source = SourceOf(playbackId);
        if (!source) return std::numeric_limits<float>::infinity();
        return Distance(source->Pose().Position(), point) * source->spatialBlend;
    }

    void SetPitch(int playbackId, float pitch) override {
        if (AudioSource* const source = SourceOf(playbackId)) source->pitch = pitch;
    }
    void SetVolume(int playbackId, float volume) override {
        if (AudioSource* const source = SourceOf(playbackId)) source->volume = volume;
    }
    void SetSpatialBlend(int playbackId, float spatialBlend) override {
        if (AudioSource* const source = SourceOf(playbackId)) source->spatialBlend = spatialBlend;
    }
    void SetTarget(int playbackId, const Object* target) override {
        if (Playback* const playback = Find(playbackId)) playback->target = target;
    }

    // Pause

    void SetPause(ISoundPauseChanger& pauseChanger, bool pauses) override {
        std::erase_if(pauseChangers, [&](const auto& each) { return each.Is(&pauseChanger); });
        if (pauses) pauseChangers.emplace_back(&pauseChanger);
        RefreshPause();
    }
    void RefreshPause() {
        if (isPaused == !pauseChangers.empty()) return;
        isPaused = !isPaused;
        audio->GetMixer().TransitionTo(isPaused ? "Pause" : "Main", 0.1f);
    }

    // Ears

    static void Enable(const Ref<AudioListener>& listener, bool value) {
        if (listener) listener->SetEnabled(value);
    }
    void SetCustomAudioListener(AudioListener* listener) override {
        if (!listener) return;
        Enable(defaultAudioListener, false);
        Enable(customAudioListener, false);
        customAudioListener = listener;
        Enable(customAudioListener, true);
    }
    void ResetToDefaultAudioListener() override {
        Enable(defaultAudioListener, true);
        Enable(customAudioListener, false);
        customAudioListener = {};
    }
    void SetDefaultAudioListener(AudioListener* listener) override {
        ResetToDefaultAudioListener();
        if (!listener) return;
        Enable(defaultAudioListener, false);
        defaultAudioListener = listener;
        Enable(defaultAudioListener, true);
    }
};

}  // namespace Vontra::Zan::Global::Sound
