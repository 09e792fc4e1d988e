/*
 * Moves a cutscene's time forward and passes each step to its tracks. Play begins the tracks,
 * OnFrame advances them, and End interrupts them all before any gets OnStop. Tracks and listeners
 * may call back into the player, so its flags are set before they run and checked again
 * afterwards.
 */
#include "engine/cutscene/CutscenePlayer.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Time.h"

namespace engine {

template <class Function>
void CutscenePlayer::ForTracks(Function function) {
    for (const auto& track : tracks) Guard(*this, "cutscene", [&] { function(*track); });
}

double CutscenePlayer::Duration() const { return cutscene ? cutscene->duration : 0; }

void CutscenePlayer::Play() {
    if (isPlaying) return;
    if (!IsRunning()) return LogWarning(Owner().Path() + ": a cutscene of an inactive object can't be played");
    if (time >= Duration()) time = 0;
    // Copied only when the cutscene has changed, so tracks keep what they remember from one
    // playing to the next.
    if (tracksOf != cutscene) {
        tracks.clear();
        if (cutscene) tracks = cutscene->CopyTracks();
        tracksOf = cutscene;
    }
    // Counts as a jump, so the first frame shows the starting time without adding a delta.
    isPlaying = hasJumped = true;
    ForTracks([this](CutsceneTrack& track) { track.Begin(*this); });
}

void CutscenePlayer::Stop() {
    if (isPlaying) End();
    // Reset after End, so listeners of `stopped` still see where it stopped.
    time = 0;
}

void CutscenePlayer::End() {
    isPlaying = false;
    ForTracks([](CutsceneTrack& track) { track.Interrupt(); });
    ForTracks([](CutsceneTrack& track) { track.OnStop(); });
    stopped.Raise([this](auto listener) { Guard(*this, "stopped", listener); });
}

void CutscenePlayer::SetTime(double value) {
    // NaN becomes 0, as fmax then returns its other argument.
    time = std::fmin(std::fmax(value, 0), Duration());
    hasJumped = true;
}

void CutscenePlayer::OnFrame() {
    if (!isPlaying) return;
    const double before = time, duration = Duration();
    const bool isFirst = hasJumped;
    hasJumped = false;
    if (isFirst) {
        ForTracks([](CutsceneTrack& track) { track.Interrupt(); });
        ForTracks([](CutsceneTrack& track) { track.OnJump(); });
    } else {
        time += GetTime().UnscaledDelta();
    }
    const double excess = time - duration;
    time = std::fmin(time, duration);
    Show({before, time, isFirst});
    if (excess < 0 || !isPlaying || hasJumped) return;  // what it showed may have stopped or moved it
    // Without a length there is nothing to loop over, and fmod by 0 would give NaN.
    if (!loops || duration <= 0) return End();
    ForTracks([](CutsceneTrack& track) { track.Interrupt(); });
    // Keeps the overshoot: with duration 10, a step from 9.9 by 0.3 goes on at 0.2.
    time = std::fmod(excess, duration);
    Show({time, time, true});
}

void CutscenePlayer::Show(const CutsceneSpan& span) {
    ForTracks([&](CutsceneTrack& track) {
        if (isPlaying) track.Advance(span);  // one of them may have stopped it
    });
}

}  // namespace engine
