#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Avatar.h"
#include "engine/animation/Footsteps.h"
#include "engine/animation/KeyPoses.h"
#include "engine/data/Value.h"
#include "engine/math/Scalar.h"

namespace engine {

DEFINE_ASSET(AnimationClip)

float AnimationClip::ShareAt(double time) const {
    return Clamp01(static_cast<float>(loops ? time - std::floor(time) : time));
}

AnimationClip::Place AnimationClip::At(float share) const {
    const float position = share * static_cast<float>(frames.size() - 1);
    const size_t index = std::min(static_cast<size_t>(position), frames.size() - 2);
    return {frames[index], frames[index + 1], position - static_cast<float>(index)};
}

HumanPose AnimationClip::PoseAt(double time) const {
    if (frames.empty()) return {};
    const Place place = At(ShareAt(time));
    HumanPose pose = place.from.pose;
    pose.Mix(place.to.pose, place.share);
    return pose;
}

RootMotion AnimationClip::MotionBetween(double from, double to) const {
    if (frames.empty()) return {};
    const auto rootAt = [&](double time) {
        const Place place = At(ShareAt(time));
        return RootMotion{Lerp(place.from.way, place.to.way, place.share),
                          Lerp(place.from.heading, place.to.heading, place.share)};
    };
    const RootMotion start = rootAt(from), end = rootAt(to);
    const float rounds = loops ? static_cast<float>(std::floor(to) - std::floor(from)) : 0;
    return {Quat::Euler(0, -start.heading, 0) * (end.way - start.way + frames.back().way * rounds),
            end.heading - start.heading + frames.back().heading * rounds};
}

void AnimationClip::Mirror() {
    for (Frame& frame : frames) {
        frame.pose = frame.pose.Mirrored();
        frame.way.x = -frame.way.x;
        frame.heading = -frame.heading;
    }
}

void AnimationClip::Reverse() {
    if (frames.empty()) return;
    std::reverse(frames.begin(), frames.end());
    const Vec3 start = frames.front().way;
    const float heading = frames.front().heading;
    for (Frame& frame : frames) {
        frame.way = Quat::Euler(0, -heading, 0) * (frame.way - start);
        frame.heading -= heading;
    }
}

namespace {

/// What a clip's file says.
struct ClipFile {
    Asset<AnimationClip> FIELD(like);  ///< all is as in that one but for what stands here
    bool FIELD(mirrored);              ///< with left and right swapped
    bool FIELD(reversed);              ///< from its end to its start
    float FIELD(length, 1, "s", {0.01, 3600});
    bool FIELD(loops);
    KeyPoses FIELD(poses);
    bool FIELD(mirroredHalf);    ///< the poses are the first half; the second repeats them with the sides swapped
    Vec3 FIELD(speed);           ///< m/s, seen from the figure: a steady way
    Asset<Avatar> FIELD(steps);  ///< the feet of a figure like that don't slide
    std::vector<PropertyCurve> FIELD(curves);
};

}  // namespace

void TypeIo<AnimationClip>::Read(const Value& from, AnimationClip& to, Reader& reader) {
    ClipFile file;
    TypeIo<ClipFile>::Read(from, file, reader);
    if (file.like) to = *file.like;
    if (!file.like || from.Find("length")) to.length = file.length;
    if (!file.like || from.Find("loops")) to.loops = file.loops;
    if (!file.curves.empty()) to.curves = std::move(file.curves);

    if (file.mirrored) to.Mirror();
    if (file.reversed) to.Reverse();
    const bool hasFrames = from.Find("poses") || from.Find("speed");
    if (hasFrames && to.frames.empty()) to.frames.resize(std::max(2, RoundToInt(to.length * 60) + 1));
    if (file.mirroredHalf) file.poses.AddMirroredHalf();
    file.poses.Shape(to.frames, to.loops ? Repeat::Forever : Repeat::Never);
    if (from.Find("speed")) {
        const float step = to.length / static_cast<float>(to.frames.size() - 1);
        for (size_t i = 0; i < to.frames.size(); ++i) to.frames[i].way = file.speed * (step * static_cast<float>(i));
    }
    if (file.steps) PlantFeet(to.frames, to.loops, *file.steps);
}

}  // namespace engine
