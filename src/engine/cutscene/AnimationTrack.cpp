#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/cutscene/CutsceneTrack.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"

namespace engine {

namespace {

/// One movement of a figure; a looping one repeats until the clip ends.
struct MovementClip : CutsceneClip {
    Asset<AnimationClip> FIELD(clip);
    float FIELD(speed, 1);
    float FIELD(fade, 0.2f, "s", {0, 60});  ///< from the one before
};

/// Plays movements on the animator of its object, in place of that one's own states. The figure stays where it is: a
/// PropertyTrack moves it.
class AnimationTrack final : public CutsceneTrack {
    RECORD()
    std::vector<MovementClip> FIELD(clips);

    Ref<Animator> animator;

    float End() const override { return EndOfAll(clips); }
    void OnPlay() override {
        animator = Target() ? FindComponent<Animator>(*Target()) : nullptr;
        if (Target() && !animator) LogWarning(Target()->Path() + " has no Animator for the cutscene");
    }
    void OnStop() override {
        if (animator) animator->Perform({});
    }
    void Advance(const CutsceneSpan& span) override {
        const MovementClip* const shown = LatestClip(clips, span.to);
        if (!animator || !shown || !shown->clip) return;
        const auto timeIn = [&](const MovementClip& each) {
            const double seconds = Min(static_cast<float>(span.to) - each.start, each.length);
            return seconds * each.speed / each.clip->Length();
        };
        const double sinceStart = span.to - shown->start;
        const MovementClip* const before = sinceStart < shown->fade ? LatestClip(clips, shown->start - 1e-4) : nullptr;
        Animator::Performance performance{shown->clip, timeIn(*shown)};
        if (before && before->clip) {
            performance.before = before->clip;
            performance.timeBefore = timeIn(*before);
            performance.share = static_cast<float>(sinceStart) / shown->fade;
        }
        animator->Perform(performance);
    }
};

}  // namespace

}  // namespace engine
