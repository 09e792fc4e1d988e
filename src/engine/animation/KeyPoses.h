#pragma once

#include "engine/animation/AnimationClip.h"
#include "engine/animation/SmoothCurve.h"

namespace engine {

/// The poses that a clip's file describes, and the smooth course through them:
///   {at: 0.5, UpperLeg: -90, LeftFoot: [10, 0, 5], body: [0, 0.1, 0]}
/// `at` is a share of the clip. A bone is turned by [pitch, yaw, roll] in degrees or by a pitch alone, against the bone
/// above it; a positive pitch tips it forward, so that what hangs down swings back. A name without its side means both
/// bones, as the right one is turned. `body` lifts and moves the hips, `way` [x, y, z] and `heading` say how far the
/// figure has got, and `ground: 0` frees its feet from the ground. What a pose does not mention goes on to the next
/// pose that does.
class KeyPoses {
public:
    void AddMirroredHalf();
    /// Sets what the poses mention in all frames of a clip.
    void Shape(std::vector<AnimationClip::Frame>& frames, Repeat repeat) const;

private:
    friend struct TypeIo<KeyPoses>;

    enum Channel { Body = HumanBoneCount, Way, Heading, Ground, ChannelCount };

    void Add(int channel, float at, Vec3 value);

    std::vector<Curve::Key> keys[ChannelCount][3];
};

DECLARE_TYPE_READ(KeyPoses)

}  // namespace engine
