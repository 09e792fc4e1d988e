#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundPlace.h"

namespace engine {

class Audio;

/// Plays one sound at a time, and others once beside it. How far it has played follows the frames' real time, whether
/// or not anyone can hear it.
class SoundPlayer {
public:
    SoundPlayer() = default;
    explicit SoundPlayer(Audio& audio) : audio(&audio) {}
    virtual ~SoundPlayer();
    SoundPlayer(const SoundPlayer&) = delete;

    // May be changed at any time:
    float FIELD(volume, 1, nullptr, {0, 1});
    float FIELD(pitch, 1, nullptr, {0, 10});            ///< speed, and so length too
    float FIELD(spatialBlend, 1, nullptr, {0, 1});      ///< 0: equally loud everywhere, 1: at its place
    float FIELD(minDistance, 3, "m", {0.01, 10000});    ///< up to which it is not damped
    float FIELD(maxDistance, 100, "m", {0.01, 10000});  ///< from which on it can't be heard
    bool FIELD(loop, false);
    std::string FIELD(group);  ///< of the mixer
    SoundPlace place;

    const Asset<SoundClip>& Clip() const { return clip; }
    /// Stops what plays. It may be none.
    void SetClip(Asset<SoundClip> value);

    /// From PlayTime() on; what plays already begins anew.
    void Play();
    void Pause();
    void Resume();
    /// Also what was played once; the next Play starts at 0.
    void Stop();
    bool IsPlaying() const { return state == State::Playing; }        ///< not while it pauses
    float PlayTime() const { return static_cast<float>(main.time); }  ///< s into the clip
    void SetPlayTime(float seconds);

    /// Beside the clip and without touching it.
    void PlayOnce(Asset<SoundClip> other);

protected:
    /// Players that hang on something find their place here, once a frame while they play.
    virtual void Follow(float frameTime) { (void)frameTime; }

    Audio* audio = nullptr;  // without it nothing plays

private:
    friend class Audio;

    enum class State { Stopped, Playing, Paused };
    struct Sound {
        Asset<SoundClip> clip;
        int turn = 0;     // of the clip's variants
        double time = 0;  // s
        int voice = -1;   // of the device
    };

    void StopMain();
    bool IsSounding() const { return state == State::Playing || !others.empty(); }
    void Advance(float frameTime);

    Asset<SoundClip> FIELD(clip);

    State state = State::Stopped;
    Sound main;
    std::vector<Sound> others;
};

}  // namespace engine
