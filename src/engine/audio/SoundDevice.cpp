/*
 * Plays sounds through OpenAL, on a sound card or into memory. The constructor makes the voices,
 * and Start takes a free one and hands out its index, which is the caller's until Stop or LetGo.
 * BeginChanges then frees the voice once it has faded or ended, so it must be called every frame,
 * followed by EndChanges. Samples are uploaded once and found again by their address. One filter,
 * one reverb and one effect slot serve all voices.
 */
#include "engine/audio/SoundDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <AL/efx.h>

#include <cmath>
#include <map>

#include "engine/audio/synth/Samples.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

constexpr int MostVoices = 256;       // more than that OpenAL does not mix
constexpr float FadeTime = 0.07f;     // s, of what is stopped
constexpr float CardTime = 0.05f;     // s, within which each card has taken over a new volume
constexpr float StereoVolume = 0.6f;  // makes stereo sounds as loud as mono ones, which are shared out to the speakers
constexpr float Loudness = 1.45f;  // of all sounds together: as loud as other games, while the limiter holds the peaks
constexpr float WallGain = 0.6f, WallBrightness = 0.55f;  // plaster and glass swallow some
constexpr float SmallestRadius = 0.9f;                    // of a source 1 m away: the far ear hears something too

class OpenAlDevice final : public SoundDevice {
public:
    OpenAlDevice(ALCdevice* device, ALCcontext* context, bool inMemory)
        : device(device), context(context), inMemory(inMemory) {
        // OpenAL calls act on the context that is current in the whole process, so this must come
        // before all of them.
        alcMakeContextCurrent(context);
        alDistanceModel(AL_NONE);  // volumes come from the caller
        alListenerf(AL_GAIN, Loudness);
        alGenFilters(1, &muffler);
        alFilteri(muffler, AL_FILTER_TYPE, AL_FILTER_LOWPASS);
        alGenEffects(1, &tail);
        alEffecti(tail, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
        alGenAuxiliaryEffectSlots(1, &room);
        // The walls are silent until SetWalls gives them a volume.
        alAuxiliaryEffectSlotf(room, AL_EFFECTSLOT_GAIN, 0);
        // A voice is added only after its source was made, so a device that grants fewer than
        // MostVoices simply has fewer.
        for (ALuint source; static_cast<int>(voices.size()) < MostVoices; voices.push_back({source})) {
            alGenSources(1, &source);
            if (alGetError() != AL_NO_ERROR) break;
            // Positions count from the listener, as the direction of a Tone does.
            alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        }
    }
    ~OpenAlDevice() override {
        // Sources go first, since OpenAL deletes no buffer or slot that a source still uses. The
        // context must be gone before its device is closed.
        for (const Voice& voice : voices) alDeleteSources(1, &voice.source);
        alDeleteAuxiliaryEffectSlots(1, &room);
        alDeleteEffects(1, &tail);
        alDeleteFilters(1, &muffler);
        for (const auto& [samples, buffer] : buffers) alDeleteBuffers(1, &buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    int VoiceCount() const override { return static_cast<int>(voices.size()); }

    int Start(const Samples& samples, double time, const Tone& tone) override {
        for (size_t i = 0; i < voices.size(); ++i) {
            Voice& voice = voices[i];
            // A sound that has ended still holds its voice until the caller lets go of it.
            if (voice.use != Use::None) continue;
            voice.use = Use::Playing;
            voice.ownVolume = samples.channels == 2 ? StereoVolume : 1;
            alSourcei(voice.source, AL_BUFFER, static_cast<ALint>(BufferOf(samples)));
            // What begins at its first sample begins at full force, and a loop would click.
            const int offset = static_cast<int>(time * Samples::Rate);
            alSourcei(voice.source, AL_SAMPLE_OFFSET, tone.loop && offset == 0 ? 1 : offset);
            Apply(voice, tone);
            alSourcePlay(voice.source);
            return static_cast<int>(i);
        }
        return NoVoice;
    }

    void Change(int index, const Tone& tone) override {
        Voice& voice = At(index);
        // Most of what OpenAL is told would be the same from frame to frame, so an unchanged tone
        // costs nothing.
        if (!(voice.tone == tone)) Apply(voice, tone);
    }

    void Stop(int index) override {
        Voice& voice = At(index);
        voice.use = Use::Fading;
        // 0.12 s in all: 0.07 s to fade, then 0.05 s of silence that the card needs to get there
        // before the source is stopped.
        voice.fadeLeft = FadeTime + CardTime;
    }

    // A voice that still loops stays in use, since its source keeps playing.
    void LetGo(int index) override { At(index).use = Use::Ending; }

    void Forget(const Samples& samples) override {
        const auto buffer = buffers.find(&samples);
        if (buffer == buffers.end()) return;
        // Idle voices count too: Free leaves the buffer on its source, and OpenAL deletes none
        // that is attached. A source must be stopped before its buffer can be taken away.
        for (Voice& voice : voices) {
            ALint held = 0;
            alGetSourcei(voice.source, AL_BUFFER, &held);
            if (static_cast<ALuint>(held) != buffer->second) continue;
            Free(voice);
            alSourcei(voice.source, AL_BUFFER, 0);
        }
        alDeleteBuffers(1, &buffer->second);
        // The key is an address; if it stayed, new samples at the same place would play the old
        // sound.
        buffers.erase(buffer);
    }

    void SetWalls(const Walls& walls) override {
        constexpr float DecayStep = 0.1f, DelayStep = 0.03f;  // s; smaller changes nobody notices
        // Compared with what was loaded last, not with the last call, so slow changes add up: from
        // a decay of 1 s, 1.08 s is passed over, but 1.15 s is loaded.
        if (std::abs(walls.decay - answering.decay) > DecayStep ||
            std::abs(walls.delay - answering.delay) > DelayStep) {
            constexpr float Nudge = 0.001f;  // s; OpenAL takes over a new delay only together with a new decay
            const bool isSameDecay = walls.decay == answering.decay;
            answering = walls;
            // If only the delay changes at a decay of 1.2 s, 1.201 s is loaded. The next change
            // then finds 1.2 s different from that and needs no nudge.
            if (isSameDecay) answering.decay += Nudge;
            alEffectf(tail, AL_REVERB_GAIN, 1);
            alEffectf(tail, AL_REVERB_DECAY_TIME, answering.decay);
            alEffectf(tail, AL_REVERB_REFLECTIONS_DELAY, walls.delay);
            alEffectf(tail, AL_REVERB_LATE_REVERB_DELAY, Min(walls.delay, AL_REVERB_MAX_LATE_REVERB_DELAY));
            alEffectf(tail, AL_REVERB_REFLECTIONS_GAIN, WallGain);
            alEffectf(tail, AL_REVERB_LATE_REVERB_GAIN, 1);
            alEffectf(tail, AL_REVERB_GAINHF, WallBrightness);
            // The slot copies the effect, so the values set above are heard only after this.
            alAuxiliaryEffectSloti(room, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(tail));
        }
        // The volume is cheap to change and follows every call, even when the reverb stays as it
        // is.
        alAuxiliaryEffectSlotf(room, AL_EFFECTSLOT_GAIN, walls.volume);
    }

    void BeginChanges(float frameTime) override {
        // Holds back what follows until EndChanges, so that all voices change together.
        alDeferUpdatesSOFT();
        for (Voice& voice : voices) {
            if (voice.use == Use::Fading) {
                voice.fadeLeft -= frameTime;
                // With 0.085 s left, half the volume remains: (0.085 - 0.05) / 0.07. The tone
                // keeps its volume meanwhile, as the fade is reckoned from it.
                SetVolume(voice, voice.tone.volume * Max(0, voice.fadeLeft - CardTime) / FadeTime);
                if (voice.fadeLeft <= 0) Free(voice);
            } else if (voice.use == Use::Ending) {
                ALint state = 0;
                alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
                if (state != AL_PLAYING) Free(voice);
            }
        }
    }
    void EndChanges() override { alProcessUpdatesSOFT(); }

    void SetPaused(bool value) override {
        // In memory, time passes only in Render, so there is nothing to halt.
        if (!inMemory) value ? alcDevicePauseSOFT(device) : alcDeviceResumeSOFT(device);
    }

    bool IsInMemory() const override { return inMemory; }
    std::vector<int16_t> Render(int frames) override {
        // Two values for each frame, left and right: 480 frames give 960. This must match the
        // format that OpenInMemory asks for.
        std::vector<int16_t> heard(static_cast<size_t>(frames) * 2);
        alcRenderSamplesSOFT(device, heard.data(), frames);
        return heard;
    }

private:
    // Playing belongs to the caller; Ending and Fading are given up but still heard, and only None
    // can be started.
    enum class Use { None, Playing, Ending, Fading };
    struct Voice {
        ALuint source;
        Use use = Use::None;
        float fadeLeft = 0;  // s
        float ownVolume = 1;
        Tone tone;
    };

    Voice& At(int index) { return voices[static_cast<size_t>(index)]; }

    static void Free(Voice& voice) {
        alSourceStop(voice.source);
        voice.use = Use::None;
    }

    static void SetVolume(const Voice& voice, float volume) {
        // The tone keeps the volume that the caller gave, without the factor for stereo, so that
        // Change can compare the two.
        alSourcef(voice.source, AL_GAIN, volume * voice.ownVolume);
    }

    // The one filter is used twice here, first for the direct way and then for the way to the
    // walls. Each time its values must be set before it is attached, because the source copies
    // them at that moment.
    void Apply(Voice& voice, const Tone& tone) {
        voice.tone = tone;
        SetVolume(voice, tone.volume);
        alSourcef(voice.source, AL_PITCH, tone.pitch);
        alSourcei(voice.source, AL_LOOPING, tone.loop);
        alFilterf(muffler, AL_LOWPASS_GAIN, 1);
        alFilterf(muffler, AL_LOWPASS_GAINHF, tone.clarity);
        alSourcei(voice.source, AL_DIRECT_FILTER, static_cast<ALint>(muffler));  // takes over its values
        // The walls swallow high tones anyway, and a second filter would cost as much as all else that a voice needs.
        alFilterf(muffler, AL_LOWPASS_GAIN, tone.answer);
        alFilterf(muffler, AL_LOWPASS_GAINHF, 1);
        // With no answer the voice is not sent to the slot at all.
        alSource3i(voice.source, AL_AUXILIARY_SEND_FILTER, static_cast<ALint>(tone.answer > 0 ? room : 0), 0,
                   static_cast<ALint>(muffler));
        // Also keeps the division below away from zero.
        if (tone.spatial > 0.01f) {
            // A source that is as wide as it is far is heard from everywhere; OpenAL looks along -z.
            alSource3f(voice.source, AL_POSITION, tone.direction.x, tone.direction.y, -tone.direction.z);
            // A spatial share of 1 gives a radius of 0.9 m, 0.5 gives 1.9 m and 0.1 gives 9.9 m,
            // while the source stays 1 m away.
            alSourcef(voice.source, AL_SOURCE_RADIUS, SmallestRadius + (1 - tone.spatial) / tone.spatial);
        } else {
            alSource3f(voice.source, AL_POSITION, 0, 0, 0);
            alSourcef(voice.source, AL_SOURCE_RADIUS, 0);
        }
    }

    ALuint BufferOf(const Samples& samples) {
        ALuint& buffer = buffers[&samples];
        // A new entry is 0, which OpenAL never gives to a buffer. It copies the values, so the
        // caller may free them afterwards, as long as the Samples object keeps its address.
        if (!buffer) {
            alGenBuffers(1, &buffer);
            alBufferData(buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.values.data(),
                         static_cast<ALsizei>(samples.values.size() * sizeof samples.values[0]), Samples::Rate);
        }
        return buffer;
    }

    ALCdevice* const device;
    ALCcontext* const context;
    const bool inMemory;
    ALuint muffler = 0, tail = 0, room = 0;
    Walls answering{.decay = 0};
    std::vector<Voice> voices;
    std::map<const Samples*, ALuint> buffers;
};

}  // namespace

std::unique_ptr<SoundDevice> SoundDevice::Open() {
    constexpr ALCint Settings[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    ALCdevice* const device = alcOpenDevice(nullptr);
    // Without a device no context is tried; a device that gives no context is closed again below.
    if (ALCcontext* const context = device ? alcCreateContext(device, Settings) : nullptr) {
        return std::make_unique<OpenAlDevice>(device, context, false);
    }
    if (device) alcCloseDevice(device);
    LogWarning("no sound card answers: the game stays silent");
    return nullptr;
}

std::unique_ptr<SoundDevice> SoundDevice::OpenInMemory() {
    // A loopback device has no format of its own, so it must be named here; stereo and short are
    // what Render counts on.
    constexpr ALCint Format[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_SHORT_SOFT,
                                 ALC_FREQUENCY,
                                 Samples::Rate,
                                 ALC_HRTF_SOFT,
                                 ALC_FALSE,
                                 ALC_OUTPUT_LIMITER_SOFT,
                                 ALC_TRUE,
                                 0};
    ALCdevice* const device = alcLoopbackOpenDeviceSOFT(nullptr);
    return std::make_unique<OpenAlDevice>(device, alcCreateContext(device, Format), true);
}

}  // namespace engine
