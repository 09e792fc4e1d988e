#include "engine/animation/HumanPose.h"

#include "engine/animation/Avatar.h"
#include "engine/math/Scalar.h"

namespace engine {

void HumanPose::Mix(const HumanPose& other, float share, unsigned bones) {
    if (share <= 0) return;
    for (int i = 0; i < HumanBoneCount; ++i) {
        if (bones >> i & 1) turns[i] = Nlerp(turns[i], other.turns[i], share);
    }
    if (bones & 1) {
        body = Lerp(body, other.body, share);
        ground = Lerp(ground, other.ground, share);
    }
}

HumanPose HumanPose::Mirrored() const {
    HumanPose result = *this;
    for (int i = 0; i < HumanBoneCount; ++i) {
        const Quat turn = turns[static_cast<int>(MirrorOf(static_cast<HumanBone>(i)))];
        result.turns[i] = {turn.x, -turn.y, -turn.z, turn.w};
    }
    result.body.x = -body.x;
    return result;
}

HumanJoints::HumanJoints(const HumanPose& pose, const Avatar& avatar) {
    places[0] = avatar.joints[0] + pose.body;
    turns[0] = pose.turns[0];
    for (int i = 1; i < HumanBoneCount; ++i) {
        const HumanBone bone = static_cast<HumanBone>(i);
        const int parent = static_cast<int>(ParentOf(bone));
        places[i] = places[parent] + turns[parent] * avatar.Offset(bone);
        turns[i] = turns[parent] * pose.turns[i];
    }
    if (pose.ground <= 0 || avatar.touches.empty()) return;
    float lowest = 1e9f;
    for (const Avatar::Touch& touch : avatar.touches) {
        lowest = Min(lowest, (PlaceOf(touch.bone) + TurnOf(touch.bone) * touch.place).y);
    }
    // Resting, the lowest point is as high as `body` lifts the figure.
    const float fall = (lowest - pose.body.y) * pose.ground;
    for (Vec3& place : places) place.y -= fall;
}

}  // namespace engine
