/*
 * After each frame, works out where both feet belong and hands the animator goals for them. A
 * foot's shift is the sum of what its PlantedFoot returns and a lift that follows the ground found
 * by a ray ahead of it. Nothing is led while a ragdoll on the same object is in any state but
 * Animated.
 */
#include "engine/physics/FootPlacement.h"

#include <utility>

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Ragdoll.h"

namespace engine {

void FootPlacement::OnAfterFrame() {
    const Ragdoll* const ragdoll = FindComponent<Ragdoll>(Owner());
    Animator* const animator = FindComponent<Animator>(Owner());
    if (!animator || (ragdoll && ragdoll->GetState() != Ragdoll::State::Animated)) return;

    constexpr float Rest = 0.3f;   // m/s
    constexpr float Speed = 2.5f;  // m/s
    const Vec3 place = Pose().Seen().origin;
    // Compares the way since the last call with speed times frame time: at 0.02 s, up to 0.006 m
    // counts as rest.
    isAtRest = Distance(place, std::exchange(placeBefore, place)) <= Rest * GetTime().Delta();
    IkGoals goals;
    for (const bool isRight : {false, true}) {
        const Object* const foot = animator->Bone(isRight ? HumanBone::RightFoot : HumanBone::LeftFoot);
        if (!foot) return;
        float& lift = feet[isRight].lift;
        // Moves at most 0.05 m in a frame of 0.02 s, so a kerb raises the foot smoothly instead of
        // at a jump.
        if (highest > 0) lift = MoveTowards(lift, StepUnder(*foot), Speed * GetTime().Delta());
        const Vec3 shift = Plant(*animator, isRight, *foot) + Vec3(0, lift, 0);
        // A squared length: shifts below 0.001 m set no goal for this foot.
        if (shift.SquaredLength() < 1e-6f) continue;
        const Vec3 there = foot->Pose().Position() + shift;
        const Vec3 kneeAhead = there + Pose().Forward() * 2;
        goals.At(isRight ? Limb::RightFoot : Limb::LeftFoot) = {
            .position = there, .positionWeight = 1, .hint = kneeAhead, .hintWeight = 0.2f};
    }
    animator->Lead(goals);
}

Vec3 FootPlacement::Plant(Animator& animator, bool isRight, const Object& foot) {
    const HumanBone bone = isRight ? HumanBone::RightFoot : HumanBone::LeftFoot;
    const auto avatar = animator.GetAvatar();
    if (!avatar) return {};
    // Feet are seen on the way between two physics steps, like the body.
    const Matrix seen = Pose().Seen() * Pose().ToWorld().Inverse() * foot.Pose().ToWorld();
    PlantedFoot::Moment moment;
    for (const Avatar::Touch& touch : avatar->touches) {
        // Points behind the foot's origin count as heel, the others as toe. If several fall on one
        // side, the last one is kept.
        if (touch.bone == bone) (touch.place.z < 0 ? moment.heel : moment.toe) = seen.Point(touch.place);
    }
    moment.ground = Pose().Seen().origin.y;
    moment.isOnFeet = animator.rootMotion && animator.IsOnGround();
    // A foot may start a step only while the other isn't stepping. The left one is handled first,
    // so the right one sees what the left has just begun.
    moment.mayStep = isAtRest && !feet[!isRight].planted.IsStepping();
    return feet[isRight].planted.Follow(moment, GetTime().Delta());
}

/// How much higher the ground is there than under the body, m.
float FootPlacement::StepUnder(const Object& foot) const {
    constexpr Vec3 ahead(0, 0, 0.25f);  // m, from the ankle: a little beyond the toes
    const float base = Pose().Position().y;
    Vec3 above = foot.Pose().ToWorld().Point(ahead);
    above.y = base + highest;  // inside of whatever is higher, which therefore is not hit
    // The ray is as long as its start is high, so it ends level with the body. With `highest` at
    // 0.35, a kerb of 0.15 m gives 0.15, and ground below the body isn't met and gives 0.
    const auto floor = GetWorld().Get<Physics>().Raycast({above, -Vec3::Up()}, highest,
                                                         Queries::Filter(ground, Triggers::Ignored).Except(Owner()));
    return floor ? floor->point.y - base : 0;
}

}  // namespace engine
