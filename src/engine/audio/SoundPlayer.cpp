/*
 * Keeps the time of a clip and of the extra sounds beside it, apart from the voices that make them
 * heard. Play, Pause and Stop change the state and have Audio silence what must stop; Advance
 * moves the times on with each frame and ends what has run out.
 */
#include "engine/audio/SoundPlayer.h"

#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/math/Scalar.h"

namespace engine {

SoundPlayer::~SoundPlayer() { Stop(); }

void SoundPlayer::SetClip(Asset<SoundClip> value) {
    StopMain();
    clip = value;
}

void SoundPlayer::StopMain() {
    if (audio) audio->Silence(main);
    state = State::Stopped;
    main.time = 0;
}

void SoundPlayer::Play() {
    if (!audio || !clip) return;
    if (state == State::Playing) SetPlayTime(0);
    // After a pause the old turn stays, so the same variant goes on; a fresh start, or a replay
    // just rewound by SetPlayTime, takes the next one.
    if (state != State::Paused) main.turn = audio->NextTurn();
    main.clip = clip;
    state = State::Playing;
    audio->Join(*this);
}

void SoundPlayer::Pause() {
    if (state != State::Playing) return;
    audio->Silence(main);
    state = State::Paused;
}

void SoundPlayer::Resume() {
    if (state == State::Paused) Play();
}

void SoundPlayer::Stop() {
    StopMain();
    if (!audio) return;
    for (Sound& other : others) audio->Silence(other);
    others.clear();
    audio->Leave(*this);
}

void SoundPlayer::SetPlayTime(float seconds) {
    if (!clip) return;
    if (audio) audio->Silence(main);
    main.time = Clamp(seconds, 0.0f, clip->Length());
}

void SoundPlayer::PlayOnce(Asset<SoundClip> other) {
    if (!audio || !other) return;
    others.push_back({other, audio->NextTurn()});
    audio->Join(*this);
}

void SoundPlayer::Advance(float frameTime) {
    const double played = static_cast<double>(frameTime) * Max(pitch, 0);
    for (size_t i = 0; i < others.size();) {
        Sound& other = others[i];
        other.time += played;
        if (other.time < other.clip->Length()) {
            ++i;
        } else {
            audio->LetGo(other);
            others.erase(others.begin() + static_cast<std::ptrdiff_t>(i));
        }
    }
    if (state != State::Playing) return;
    main.time += played;
    const double length = main.clip->Length();
    if (main.time < length) return;
    if (loop) {
        // Keeps what ran past the end, so that loops stay in time at any frame rate: 2.03 s into a
        // 2 s clip becomes 0.03 s.
        main.time = std::fmod(main.time, length);
    } else {
        audio->LetGo(main);
        state = State::Stopped;
        main.time = 0;
    }
}

}  // namespace engine
