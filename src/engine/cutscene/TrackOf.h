#pragma once

#include "engine/cutscene/CutscenePlayer.h"

namespace engine {

/// A track whose clips begin and end. Clips that overlap run side by side; each one that has begun ends, also when the
/// cutscene is stopped or jumps.
///     struct ShakeClip : CutsceneClip { float FIELD(strength, 1); };
///     class ShakeTrack final : public TrackOf<ShakeClip> {
///         RECORD()
///         void OnClipFrame(ShakeClip& clip, float time) override { ... Target() ... }
///     };
template <class Clip>
class TrackOf : public CutsceneTrack {
public:
    float End() const final { return EndOfAll(clips); }

protected:
    const std::vector<Clip>& Clips() const { return clips; }

    virtual void OnClipStart(Clip&) {}
    /// Once a frame and at its end; `time` counts from the clip's start.
    virtual void OnClipFrame(Clip&, float /*time*/) {}
    virtual void OnClipEnd(Clip&) {}

private:
    void Advance(const CutsceneSpan& span) final {
        isRunning.resize(clips.size());
        // What a clip does may stop the cutscene, which ends all clips.
        for (size_t i = 0; i < clips.size() && Player().IsPlaying(); ++i) {
            if (isRunning[i] && clips[i].End() <= span.to) Close(i);
        }
        for (size_t i = 0; i < clips.size() && Player().IsPlaying(); ++i) {
            Clip& clip = clips[i];
            if (isRunning[i] || !Begins(clip, span)) continue;
            isRunning[i] = 1;
            OnClipStart(clip);
            if (isRunning[i] && clip.End() <= span.to) Close(i);
        }
        for (size_t i = 0; i < clips.size(); ++i) {
            if (isRunning[i]) OnClipFrame(clips[i], static_cast<float>(span.to - clips[i].start));
        }
    }

    static bool Begins(const Clip& clip, const CutsceneSpan& span) {
        if (span.isFirst) return clip.start <= span.to && clip.End() > span.to;
        return clip.start > span.from && clip.start <= span.to;
    }

    void Close(size_t index) {
        OnClipFrame(clips[index], clips[index].length);
        End(index);
    }
    void End(size_t index) {
        if (!isRunning[index]) return;
        isRunning[index] = 0;
        OnClipEnd(clips[index]);
    }
    void Interrupt() final {
        for (size_t i = 0; i < isRunning.size(); ++i) End(i);
    }

    std::vector<Clip> FIELD(clips);
    std::vector<char> isRunning;
};

}  // namespace engine
