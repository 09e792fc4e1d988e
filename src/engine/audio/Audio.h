#pragma once

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundDevice.h"
#include "engine/audio/SoundPlayer.h"
#include "engine/objects/System.h"

namespace engine {

class SoundListener;
class Time;

/// Everything that sounds. It works the same without a device, only that nobody hears it.
class Audio final : public System {
public:
    /// Without a device (null) all is silent.
    Audio(const MixerSettings& mixer, const Time& time, std::unique_ptr<SoundDevice> device);

    Mixer& GetMixer() { return mixer; }
    SoundDevice* Device() { return device.get(); }

    /// They answer whatever sounds at a place, but not what sounds at his ear.
    void SetWalls(const SoundDevice::Walls& value) { walls = value; }

    /// The last one that came is heard with; without any, only what sounds everywhere is heard.
    void Add(SoundListener& listener) { listeners.push_back(&listener); }
    void Remove(SoundListener& listener) { std::erase(listeners, &listener); }

private:
    friend class SoundPlayer;
    using Sound = SoundPlayer::Sound;
    struct Heard {
        Sound* sound;
        SoundDevice::Tone tone;
        float rank;  ///< the highest ones get the voices
    };
    /// A long sound, such as music, which takes up much memory.
    struct Piece {
        Asset<SoundClip> clip;
        const Samples* samples;
    };

    void Frame() override;
    void Draw() override;
    uint64_t Hash(uint64_t hash) const override;

    int NextTurn() { return ++turns; }
    void Join(SoundPlayer& player);
    void Leave(SoundPlayer& player) { std::erase(players, &player); }
    void Silence(Sound& sound);
    void LetGo(Sound& sound);

    SoundDevice::Tone ToneOf(const SoundPlayer& player) const;
    void CollectHeard();
    void Play(const Heard& heard);
    void KeepPiece(const Asset<SoundClip>& clip, const Samples& samples);

    const Time& time;
    Mixer mixer;
    const std::unique_ptr<SoundDevice> device;
    SoundDevice::Walls walls;
    std::vector<SoundListener*> listeners;
    std::vector<SoundPlayer*> players;  // those that sound
    std::vector<Heard> heard;           // of this frame
    std::vector<Piece> pieces;          // that are in memory; the last one was begun last
    int turns = 0;                      // sounds that were begun
};

}  // namespace engine
