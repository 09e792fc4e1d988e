#include "engine/animation/AnimatedProperty.h"
#include "engine/cutscene/CutsceneTrack.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

/// A movement, or a shot of a camera:
///     {start: 2, length: 3, curves: [{property: "position", keys: [[0, [0, 2, -5]], [1, [0, 2, -3]]]},
///                                    {property: "Camera.fieldOfView", keys: [[0, 40]]}]}
struct PropertyClip : CutsceneClip {
    std::vector<PropertyCurve> FIELD(curves);
};

/// Moves properties of objects. Between its clips they stay as the last one left them.
class PropertyTrack final : public CutsceneTrack {
    RECORD()
    std::vector<PropertyClip> FIELD(clips);

    float End() const override { return EndOfAll(clips); }
    void Advance(const CutsceneSpan& span) override {
        const PropertyClip* const clip = LatestClip(clips, span.to);
        if (!clip || !Target()) return;
        const float share = Clamp01(static_cast<float>(span.to - clip->start) / Max(clip->length, 1e-6f));
        for (const PropertyCurve& curve : clip->curves) {
            Object* const object = curve.object.empty() ? Target() : Target()->Find(curve.object);
            if (object) AnimatedProperty(*object, curve.property).Set(curve.At(share));
        }
    }
};

}  // namespace

}  // namespace engine
