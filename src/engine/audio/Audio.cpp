#include "engine/audio/Audio.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/audio/SoundListener.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace engine {

namespace {

constexpr float SpeedOfSound = 343;       // m/s
constexpr float FaintestVolume = 0.001f;  // what is softer needs no voice
constexpr float SoftestAnswered = 0.12f;  // what is softer has no answer that one could hear
constexpr float ShortestPiece = 40;       // s
constexpr size_t MostPieces = 2;          // in memory: the menu's and the radio's
constexpr float VoiceHolderBonus = 1.3f;  // so that two equally loud sounds don't take the voice from each other

/// 1 up to the smallest distance, 0 from the largest on, and between them as sound spreads in the open.
float Damping(const SoundPlayer& player, float distance) {
    if (distance <= player.minDistance) return 1;
    if (distance >= player.maxDistance) return 0;
    const float last = player.minDistance / player.maxDistance;
    return (player.minDistance / distance - last) / (1 - last);
}

/// How motion bends the pitch; `direction` leads from the listener to the source.
float Doppler(const SoundPlace& listener, const SoundPlace& source, Vec3 direction) {
    const float towards = SpeedOfSound + Dot(listener.velocity, direction);
    return Clamp(towards / Max(1, SpeedOfSound + Dot(source.velocity, direction)), 0.5f, 2.0f);
}

/// What the air on the way and his own head leave of the high tones; `direction` is seen from the listener.
float Clarity(float distance, Vec3 direction) {
    constexpr float LostInAir = 0.06f, LostBehind = 5;  // dB a metre, dB
    constexpr float Unnoticed = 1;                      // dB; what loses less needs no filter, and costs half
    const float lost = LostInAir * distance + LostBehind * Max(0, -direction.z);
    return std::pow(10.0f, -Max(0, lost - Unnoticed) / 20);
}

}  // namespace

Audio::Audio(const MixerSettings& mixer, const Time& time, std::unique_ptr<SoundDevice> device)
    : time(time), mixer(mixer), device(std::move(device)) {}

void Audio::Join(SoundPlayer& player) {
    if (std::find(players.begin(), players.end(), &player) == players.end()) players.push_back(&player);
}

void Audio::Silence(Sound& sound) {
    if (sound.voice != SoundDevice::NoVoice) device->Stop(sound.voice);
    sound.voice = SoundDevice::NoVoice;
}

void Audio::LetGo(Sound& sound) {
    if (sound.voice != SoundDevice::NoVoice) device->LetGo(sound.voice);
    sound.voice = SoundDevice::NoVoice;
}

void Audio::Frame() {
    for (SoundPlayer* player : players) player->Advance(time.UnscaledDelta());
    std::erase_if(players, [](const SoundPlayer* player) { return !player->IsSounding(); });
    mixer.Advance(time.UnscaledDelta());
}

void Audio::Draw() {
    const float frameTime = time.UnscaledDelta();
    for (SoundListener* listener : listeners) listener->Follow(frameTime);
    for (SoundPlayer* player : players) player->Follow(frameTime);
    if (!device) return;
    CollectHeard();
    device->BeginChanges(frameTime);
    device->SetWalls(walls);
    for (const Heard& each : heard) Play(each);
    device->EndChanges();
}

SoundDevice::Tone Audio::ToneOf(const SoundPlayer& player) const {
    SoundDevice::Tone tone{.volume = player.volume * mixer.VolumeOf(player.group), .pitch = player.pitch};
    if (player.spatialBlend == 0) return tone;
    if (listeners.empty()) {
        tone.volume *= 1 - player.spatialBlend;
        return tone;
    }
    const SoundListener& listener = *listeners.back();
    const Vec3 way = player.place.position - listener.place.position;
    const Vec3 direction = way.Normalized();
    tone.volume *= Lerp(1, Damping(player, way.Length()), player.spatialBlend);
    tone.pitch *= Lerp(1, Doppler(listener.place, player.place, direction), player.spatialBlend);
    tone.direction = listener.rotation.Inverse() * direction;
    tone.clarity = Lerp(1, Clarity(way.Length(), tone.direction), player.spatialBlend);
    tone.answer = tone.volume > SoftestAnswered ? player.spatialBlend : 0;
    tone.spatial = player.spatialBlend * Min(1, way.Length());  // what is at the ear comes from everywhere
    return tone;
}

void Audio::CollectHeard() {
    heard.clear();
    for (SoundPlayer* player : players) {
        const SoundDevice::Tone tone = ToneOf(*player);
        const auto add = [&](Sound& sound, bool loop) {
            if (tone.volume < FaintestVolume || tone.pitch <= 0) return Silence(sound);
            heard.push_back({&sound, tone, tone.volume * (sound.voice == SoundDevice::NoVoice ? 1 : VoiceHolderBonus)});
            heard.back().tone.loop = loop;
        };
        if (player->IsPlaying()) add(player->main, player->loop);
        for (Sound& other : player->others) add(other, false);
    }
    const auto voices = static_cast<size_t>(device->VoiceCount());
    if (heard.size() <= voices) return;
    std::stable_sort(heard.begin(), heard.end(), [](const Heard& a, const Heard& b) { return a.rank > b.rank; });
    for (size_t i = voices; i < heard.size(); ++i) Silence(*heard[i].sound);
    heard.resize(voices);
}

void Audio::Play(const Heard& each) {
    Sound& sound = *each.sound;
    if (sound.voice != SoundDevice::NoVoice) return device->Change(sound.voice, each.tone);
    const auto patience = device->IsInMemory() ? SoundClip::Patience::Waits : SoundClip::Patience::ReturnsAtOnce;
    const Samples* const samples = sound.clip->GetSamples(sound.turn, patience);
    if (!samples) return;
    sound.voice = device->Start(*samples, sound.time, each.tone);
    if (sound.voice == SoundDevice::NoVoice) return;
    sound.clip->HandOver(*samples);
    if (sound.clip->Length() > ShortestPiece) KeepPiece(sound.clip, *samples);
}

void Audio::KeepPiece(const Asset<SoundClip>& clip, const Samples& samples) {
    std::erase_if(pieces, [&](const Piece& piece) { return piece.samples == &samples; });
    pieces.push_back({clip, &samples});
    const Piece oldest = pieces.front();
    const auto isHeard = [&](const SoundPlayer* player) {
        return std::any_of(player->others.begin(), player->others.end(),
                           [&](const Sound& other) { return other.clip == oldest.clip; }) ||
               (player->IsPlaying() && player->main.clip == oldest.clip);
    };
    if (pieces.size() <= MostPieces || std::any_of(players.begin(), players.end(), isHeard)) return;
    device->Forget(*oldest.samples);
    oldest.clip->Forget();
    pieces.erase(pieces.begin());
}

uint64_t Audio::Hash(uint64_t hash) const {
    for (const SoundPlayer* player : players) {
        hash = (hash ^ std::bit_cast<uint64_t>(player->main.time) ^ player->others.size()) * 0x100000001b3u;
    }
    return hash;
}

}  // namespace engine
