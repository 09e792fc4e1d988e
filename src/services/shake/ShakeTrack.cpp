#include <cmath>

#include "core/Names.h"
#include "engine/cutscene/TrackOf.h"
#include "engine/math/Curve.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Common::Shake {

namespace {

struct ShakeClip : CutsceneClip {
    Vec3 FIELD(intensity, Vec3::One(), "m");
    Curve FIELD(amplitudeByTime, Curve(1));  // over the clip: 0 to 1
    float FIELD(minDelay, 0.01f, "s");       // between two shakes
    float FIELD(maxDelay, 0.02f, "s");

    bool isShaking = false;
    Vec3 startPos, offset, shaken;       // where it would stand, how far it is from there, and where it was put
    float lastShakeTime = 0, delay = 0;  // s
};

}  // namespace

/// Shakes a camera, or whatever else is its target, and puts it back. What moves meanwhile, by a track before this one,
/// shakes on its way.
class ShakeTrack final : public TrackOf<ShakeClip> {
    RECORD()

    Random chance;  // its own: what is only seen must not change what happens

    void OnClipStart(ShakeClip& clip) override {
        const Object* const object = Target();
        clip.isShaking = object;
        if (object) clip.startPos = clip.shaken = object->Pose().Position();
        clip.delay = 0;
    }
    void OnClipFrame(ShakeClip& clip, float time) override {
        Object* const object = Target();
        if (!clip.isShaking || !object) return;
        Transform& pose = object->Pose();
        if (pose.Position() != clip.shaken) clip.startPos = pose.Position();
        if (clip.delay <= 0 || std::fabs(time - clip.lastShakeTime) >= clip.delay) {
            const float amplitude = clip.amplitudeByTime.Evaluate(time / Max(clip.length, 0.001f));
            clip.offset = chance.InSphere() * clip.intensity * amplitude;
            clip.lastShakeTime = time;
            clip.delay = chance.Range(clip.minDelay, clip.maxDelay);
        }
        pose.SetPosition(clip.startPos + clip.offset);
        clip.shaken = pose.Position();
    }
    void OnClipEnd(ShakeClip& clip) override {
        Object* const object = Target();
        if (clip.isShaking && object) object->Pose().SetPosition(clip.startPos);
    }
};

}  // namespace Vontra::Zan::Common::Shake
