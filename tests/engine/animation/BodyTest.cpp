#include <doctest/doctest.h>

#include "engine/animation/AnimationClip.h"
#include "engine/animation/Avatar.h"
#include "engine/data/Files.h"
#include "engine/math/Scalar.h"

using namespace engine;

namespace {

/// A part that nothing else of the same body may enter, a little smaller than what is seen of it.
struct Block {
    HumanBone bone;
    Vec3 middle, half;  // m, of the standing figure
};
constexpr Block Blocks[] = {
    {HumanBone::Chest, {0, 1.2f, 0}, {0.14f, 0.22f, 0.09f}},
    {HumanBone::Hips, {0, 0.89f, 0}, {0.15f, 0.06f, 0.09f}},
    {HumanBone::Head, {0, 1.65f, 0}, {0.1f, 0.12f, 0.11f}},
};

struct Body {
    Body(const HumanPose& pose, const Avatar& avatar) : joints(pose, avatar), avatar(avatar) {}

    /// Of a place on the standing figure that goes with that bone.
    Vec3 Place(HumanBone bone, Vec3 standing) const {
        return joints.PlaceOf(bone) + joints.TurnOf(bone) * (standing - avatar.Joint(bone));
    }
    float DepthIn(const Block& block, Vec3 place) const {
        const Vec3 standing =
            joints.TurnOf(block.bone).Inverse() * (place - joints.PlaceOf(block.bone)) + avatar.Joint(block.bone);
        const Vec3 from = standing - block.middle;
        const float x = block.half.x - std::abs(from.x), y = block.half.y - std::abs(from.y);
        return Min(Min(x, y), block.half.z - std::abs(from.z));
    }
    /// m, how deep a hand or forearm is in the trunk or head, or a shin in the other one.
    float Deepest() const {
        float deepest = 0;
        for (const float side : {-1.0f, 1.0f}) {
            const bool isRight = side > 0;
            const HumanBone hand = isRight ? HumanBone::RightHand : HumanBone::LeftHand;
            const HumanBone arm = isRight ? HumanBone::RightLowerArm : HumanBone::LeftLowerArm;
            for (const Block& block : Blocks) {
                for (const float height : {1.05f, 0.95f, 0.88f}) {
                    deepest = Max(deepest, DepthIn(block, Place(arm, {0.27f * side, height, 0})));
                }
                deepest = Max(deepest, DepthIn(block, Place(hand, {0.27f * side, 0.8f, 0})));
            }
        }
        constexpr float Thickness = 0.1f;
        for (const float right : {0.4f, 0.3f, 0.2f, 0.1f}) {
            for (const float left : {0.4f, 0.3f, 0.2f, 0.1f}) {
                const float gap = Distance(Place(HumanBone::RightLowerLeg, {0.09f, right, 0}),
                                           Place(HumanBone::LeftLowerLeg, {-0.09f, left, 0}));
                deepest = Max(deepest, Thickness - gap);
            }
        }
        return deepest;
    }

    const HumanJoints joints;
    const Avatar& avatar;
};

}  // namespace

TEST_CASE("no limb passes through the body") {
    const Files files(GAME_DATA);
    Assets assets(files);
    const auto avatar = assets.Get<Avatar>("Human");
    for (const std::string& name : files.List("clips")) {
        const auto clip = assets.Get<AnimationClip>(name);
        if (!clip->HasPoses()) continue;
        CAPTURE(name);
        float deepest = 0;
        for (float time = 0; time <= 1; time += 0.02f) {
            deepest = Max(deepest, Body(clip->PoseAt(time), *avatar).Deepest());
        }
        CHECK(deepest < 0.05f);
    }
}
