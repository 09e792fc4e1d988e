#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/math/Vec3.h"

namespace engine {

struct Samples;

/// What plays sounds: a sound card, or memory in tests. It has a limited number of voices, each for one sound.
class SoundDevice {
public:
    /// How a voice sounds at the listener.
    struct Tone {
        float volume = 1;
        float pitch = 1;
        Vec3 direction;     ///< from the listener, whose right is x and front is z; of length 1
        float spatial = 0;  ///< 0: from everywhere, 1: from its direction
        float clarity = 1;  ///< share of the high tones that is heard
        float answer = 0;   ///< share that reaches the walls round the listener
        bool loop = false;

        bool operator==(const Tone&) const = default;
    };
    /// What stands round the listener, and answers.
    struct Walls {
        float volume = 0;  ///< 0: in the open
        float decay = 1;   ///< s, until the tail has fallen by 60 dB
        float delay = 0;   ///< s, until the first answer

        bool operator==(const Walls&) const = default;
    };
    static constexpr int NoVoice = -1;

    /// Null when this machine has no sound card, or one that refuses to play.
    static std::unique_ptr<SoundDevice> Open();
    static std::unique_ptr<SoundDevice> OpenInMemory();
    virtual ~SoundDevice() = default;

    virtual int VoiceCount() const = 0;
    /// Plays samples from that time in s; NoVoice when all are busy. The samples must outlive the device, or be
    /// forgotten.
    virtual int Start(const Samples& samples, double time, const Tone& tone) = 0;
    virtual void Change(int voice, const Tone& tone) = 0;
    /// Fades it out within a blink.
    virtual void Stop(int voice) = 0;
    /// Lets it play to its end.
    virtual void LetGo(int voice) = 0;
    /// Frees what it keeps of them. No voice of the caller may play them.
    virtual void Forget(const Samples& samples) = 0;

    virtual void SetWalls(const Walls& walls) = 0;

    /// Changes between these two are heard at once.
    virtual void BeginChanges(float frameTime) = 0;
    virtual void EndChanges() = 0;

    /// All voices stand still. In memory only what is rendered moves them anyway.
    virtual void SetPaused(bool value) = 0;

    virtual bool IsInMemory() const = 0;
    /// In memory only: what is heard next, left and right side by side.
    virtual std::vector<int16_t> Render(int frames) = 0;
};

}  // namespace engine
