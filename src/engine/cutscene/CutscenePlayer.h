#pragma once

#include "engine/base/Signal.h"
#include "engine/cutscene/Cutscene.h"
#include "engine/objects/Component.h"

namespace engine {

/// Plays a cutscene with the objects below its own, in real time: also while the game is paused.
class CutscenePlayer final : public Component {
    COMPONENT()
public:
    Asset<Cutscene> FIELD(cutscene);  ///< not to be changed while it plays
    bool FIELD(loops);

    /// From where it is; from the start after it has ended or was stopped. It begins with the next frame.
    void Play();
    /// Ends all that runs. Its own end, and that of its object's activity, do the same.
    void Stop();
    bool IsPlaying() const { return isPlaying; }

    /// s; after it has ended by itself this stays at its duration.
    double Time() const { return time; }
    /// With the next frame, running clips end and those of the new time begin.
    void SetTime(double value);
    double Duration() const;

    Signal<> stopped;

private:
    void OnFrame() override;
    void OnDisabled() override { Stop(); }

    void Show(const CutsceneSpan& span);
    void End();
    template <class Function>
    void ForTracks(Function function);

    Asset<Cutscene> tracksOf;
    std::vector<std::unique_ptr<CutsceneTrack>> tracks;
    double time = 0;
    bool isPlaying = false;
    bool hasJumped = false;  // since the last frame; also when it has just begun
};

}  // namespace engine
