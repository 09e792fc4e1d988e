#include <cmath>
#include <optional>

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

/// Plays movements on the animator of its object, in place of that one's own states. Unless it `walks`, the figure
/// stays where it is.
class AnimationTrack final : public CutsceneTrack {
    RECORD()
    std::vector<MovementClip> FIELD(clips);
    bool FIELD(walks);  ///< as far as its steps bring it, each time from where it stood at first

    struct Place {
        Vec3 position;
        Quat rotation;
    };

    Ref<Animator> animator;
    std::optional<Place> home;

    float End() const override { return EndOfAll(clips); }
    void OnPlay() override {
        animator = Target() ? FindComponent<Animator>(*Target()) : nullptr;
        if (Target() && !animator) LogWarning(Target()->Path() + " has no Animator for the cutscene");
        if (Target() && !home) home = {Target()->Pose().LocalPosition(), Target()->Pose().LocalRotation()};
    }
    void OnStop() override {
        if (animator) animator->Perform({});
    }
    void Advance(const CutsceneSpan& span) override {
        const MovementClip* const shown = LatestClip(clips, span.to);
        if (!animator || !shown || !shown->clip) return;
        if (walks) WalkTo(span.to);
        const auto timeIn = [&](const MovementClip& each) { return TimeIn(each, span.to); };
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
    /// In lengths of its movement.
    static double TimeIn(const MovementClip& clip, double time) {
        const double seconds = Min(static_cast<float>(time) - clip.start, clip.length);
        return seconds * clip.speed / clip.clip->Length();
    }
    void WalkTo(double time) {
        Transform& pose = Target()->Pose();
        Place place = *home;
        for (const MovementClip& each : clips) {
            if (each.start > time || !each.clip) continue;
            const RootMotion step = each.clip->MotionBetween(0, TimeIn(each, std::fmin(time, NextStart(each))));
            place.position += place.rotation * (step.way * pose.LocalScale());
            place.rotation = place.rotation * Quat::Euler(0, step.heading, 0);
        }
        pose.SetLocal(place.position, place.rotation, pose.LocalScale());
    }
    /// Another movement takes the place of this one then.
    double NextStart(const MovementClip& clip) const {
        double next = clip.End();
        for (const MovementClip& each : clips) {
            if (each.start > clip.start) next = std::fmin(next, each.start);
        }
        return next;
    }
};

}  // namespace

}  // namespace engine
