#include "engine/animation/IkGoals.h"

#include <cmath>

#include "engine/animation/HumanFigure.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

constexpr float WidestLook = 75;  ///< degrees a head or body turns at most

void Turn(Object& bone, Quat turn) { bone.Pose().SetRotation(turn * bone.Pose().Rotation()); }

void LookAt(Object* bone, Vec3 target, float weight) {
    if (!bone || weight <= 0) return;
    const Quat whole = Quat::FromTo(bone->Pose().Forward(), target - bone->Pose().Position());
    const Quat reached = RotateTowards({}, whole, WidestLook);
    Turn(*bone, Slerp({}, reached, Clamp01(weight)));
}

/// Bends a limb so that its end comes to a place, as far as it reaches.
void Reach(Object& upper, Object& lower, const Object& end, Vec3 target, Vec3 pole) {
    const Vec3 root = upper.Pose().Position();
    const float first = Distance(root, lower.Pose().Position());
    const float second = Distance(lower.Pose().Position(), end.Pose().Position());
    const Vec3 direction = (target - root).Normalized();
    if (direction.SquaredLength() == 0 || first <= 0 || second <= 0) return;
    const float distance = Clamp(Distance(root, target), std::fabs(first - second) + 1e-3f, first + second - 1e-3f);
    const Vec3 side = ProjectOnPlane(pole - root, direction).Normalized();
    // The triangle of both bones and the way to the target
    const float along = (first * first + distance * distance - second * second) / (2 * distance);
    const float across = std::sqrt(Max(0, first * first - along * along));
    const Vec3 joint = root + direction * along + side * across;
    Turn(upper, Quat::FromTo(lower.Pose().Position() - root, joint - root));
    const Vec3 bend = lower.Pose().Position();
    Turn(lower, Quat::FromTo(end.Pose().Position() - bend, root + direction * distance - bend));
}

void Lead(const HumanFigure& figure, HumanBone endBone, const LimbGoal& goal) {
    const int index = static_cast<int>(endBone);
    Object* const end = figure.Bone(endBone);
    Object* const lower = figure.Bone(static_cast<HumanBone>(index - 1));
    Object* const upper = figure.Bone(static_cast<HumanBone>(index - 2));
    if (!end || !lower || !upper) return;
    const Quat rotation = Slerp(end->Pose().Rotation(), goal.rotation, Clamp01(goal.rotationWeight));
    if (goal.positionWeight > 0 || goal.hintWeight > 0) {
        const Vec3 target = Lerp(end->Pose().Position(), goal.position, Clamp01(goal.positionWeight));
        const Vec3 pole = Lerp(lower->Pose().Position(), goal.hint, Clamp01(goal.hintWeight));
        Reach(*upper, *lower, *end, target, pole);
    }
    if (goal.positionWeight > 0 || goal.rotationWeight > 0) end->Pose().SetRotation(rotation);
}

}  // namespace

void IkGoals::Apply(const HumanFigure& figure) const {
    LookAt(figure.Bone(HumanBone::Spine), look.position, look.weight * look.bodyWeight);
    LookAt(figure.Bone(HumanBone::Head), look.position, look.weight);
    Lead(figure, HumanBone::LeftHand, limbs[0]);
    Lead(figure, HumanBone::RightHand, limbs[1]);
    Lead(figure, HumanBone::LeftFoot, limbs[2]);
    Lead(figure, HumanBone::RightFoot, limbs[3]);
}

}  // namespace engine
