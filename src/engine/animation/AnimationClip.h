#pragma once

#include "engine/animation/HumanPose.h"
#include "engine/animation/PropertyCurve.h"
#include "engine/data/Assets.h"

namespace engine {

/// How far a movement brings a figure, seen from the figure before it.
struct RootMotion {
    Vec3 way;
    float heading = 0;  ///< degrees to the right
};

/// One movement, from data/clips: how a human figure holds itself in its course, how far that brings it, and what
/// happens to properties of other objects. Times are in lengths of the clip; 1.5 is in a looping one's second round.
class AnimationClip {
public:
    DECLARE_ASSET("clips")

    /// What shows at one moment.
    struct Frame {
        HumanPose pose;
        Vec3 way;           ///< m, how far the figure has got, seen from where it stood at the start
        float heading = 0;  ///< degrees, how far it has turned to the right
    };

    float Length() const { return length; }  ///< s
    bool Loops() const { return loops; }
    bool HasPoses() const { return !frames.empty(); }
    /// m, how far it brings a figure from its start to its end.
    float Stride() const { return frames.empty() ? 0 : frames.back().way.Length(); }

    /// The share of the clip that shows at that time, from 0 to 1.
    float ShareAt(double time) const;
    HumanPose PoseAt(double time) const;
    RootMotion MotionBetween(double from, double to) const;
    const std::vector<PropertyCurve>& Curves() const { return curves; }

private:
    friend struct TypeIo<AnimationClip>;

    struct Place {
        const Frame &from, &to;
        float share;
    };

    Place At(float share) const;
    void Mirror();
    void Reverse();

    float length = 1;
    bool loops = false;
    std::vector<Frame> frames;  // from time 0 to time 1, 60 a second
    std::vector<PropertyCurve> curves;
};

DECLARE_TYPE_READ(AnimationClip)

}  // namespace engine
