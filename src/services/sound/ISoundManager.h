#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace engine {
class AudioListener;
class Object;
}  // namespace engine

namespace Vontra::Zan::Global::Sound {

/// Whoever silences the city while he is there. He is a component, or something else that is Tracked: his wish ends
/// with him.
class ISoundPauseChanger {
public:
    virtual ~ISoundPauseChanger() = default;
};

/// Plays the sounds of the catalogue by their keys: `soundManager->Play(SoundType::Reload, Owner())`. "None" and an
/// empty key mean no sound; others that the catalogue doesn't know throw.
class ISoundManager : public virtual IBean {
public:
    /// No playback has this id; with it, as with one that has ended, nothing happens.
    static constexpr int NoPlayback = -1;

    virtual void PlayOneShotUI(const std::string& type) = 0;

    // These return the id of the playback, or NoPlayback when there are enough sounds of that kind. What loops plays
    // until it is stopped or the mission ends.
    int Play(const std::string& type, float additionalClipLength = 0) {
        return Play(type, {}, nullptr, additionalClipLength);
    }
    int Play(const std::string& type, Vec3 position, float additionalClipLength = 0) {
        return Play(type, position, nullptr, additionalClipLength);
    }
    int Play(const std::string& type, const Object& target, float additionalClipLength = 0) {
        return Play(type, {}, &target, additionalClipLength);
    }
    /// The other one takes its place within that time in s.
    virtual int CrossfadeTo(int playbackId, const std::string& type, float time) = 0;

    virtual bool IsPlaying(int playbackId) const = 0;
    virtual float GetTimeToEnd(int playbackId) const = 0;  ///< s; infinite for what loops
    /// Less for what is heard everywhere; infinite when it doesn't play.
    virtual float GetDistanceToPoint(int playbackId, Vec3 point) const = 0;

    virtual void Stop(int playbackId) = 0;
    virtual void SetPitch(int playbackId, float pitch) = 0;
    virtual void SetVolume(int playbackId, float volume) = 0;
    virtual void SetSpatialBlend(int playbackId, float spatialBlend) = 0;
    virtual void SetTarget(int playbackId, const Object* target) = 0;
    void SetParams(int playbackId, float volume, float pitch) {
        SetVolume(playbackId, volume);
        SetPitch(playbackId, pitch);
    }

    virtual void SetPause(ISoundPauseChanger& pauseChanger, bool isPaused) = 0;

    // The player hears with the custom listener, if there is one, else with the default one. Null changes nothing ...
    virtual void SetCustomAudioListener(AudioListener* listener) = 0;
    /// ... but here it ends the custom one, as any other does.
    virtual void SetDefaultAudioListener(AudioListener* listener) = 0;
    virtual void ResetToDefaultAudioListener() = 0;

protected:
    virtual int Play(const std::string& type, Vec3 position, const Object* target, float additionalClipLength) = 0;
};

}  // namespace Vontra::Zan::Global::Sound

namespace Vontra {
using Zan::Global::Sound::ISoundManager;
using Zan::Global::Sound::ISoundPauseChanger;
}  // namespace Vontra
