#include "vehicles/car/HumanoidInVehicleIKController.h"

#include "combat/weapon/IWeapon.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Vehicle {

double HumanoidInVehicleIKController::Now() const { return animator->GetTime().Now(); }

void HumanoidInVehicleIKController::Init(Animator& newAnimator, const HumanoidIKFollowTargets& newTargets) {
    animator = &newAnimator;
    targets = newTargets;
    isShooting = false;
}

void HumanoidInVehicleIKController::SetIKWeight(float time, float from, float to) {
    smoothTime = time;
    fromIKWeight = from;
    toIKWeight = to;
    startTime = Now();
}

void HumanoidInVehicleIKController::SetRangeWeaponConfig(const IRangeWeapon& weapon) {
    const RangeWeaponValues& values = weapon.Range();
    animator->Controller().SetClips(values.animatorOverrideControllerForPlayer);
    const auto reload = animator->Controller().Clip("WeaponReload");
    animator->SetFloat("WeaponReloadSpeed", (reload ? reload->Length() : 1) * values.reloadSpeed);
}

void HumanoidInVehicleIKController::ToggleShooting(bool status) {
    isShooting = status;
    animator->SetLayerWeight(animator->LayerIndex("Weapon Layer"), status ? 1 : 0);
}

void HumanoidInVehicleIKController::SetPlayerLookAtDirection(Vec3 direction) {
    constexpr float LookAtPointDistance = 100, LookAtLimitY = 0.4f;  // m; share of it
    const Vec3 limited(direction.x, Clamp(direction.y, -LookAtLimitY, LookAtLimitY), direction.z);
    lookPosition = animator->Pose().Position() + limited * LookAtPointDistance;
}

void HumanoidInVehicleIKController::PointGun(LimbGoal& hand) const {
    constexpr float ReachOfArm = 0.5f;  // m
    const Object* const shoulder = animator->Bone(HumanBone::RightUpperArm);
    if (!shoulder) return;
    const Vec3 from = shoulder->Pose().Position(), way = (lookPosition - from).Normalized();
    hand.position = from + way * ReachOfArm;
    hand.rotation = Quat::Look(way) * Quat::Euler(-90, 0, 0);  // a gun goes on where the arm ends
    hand.positionWeight = hand.rotationWeight = 1;
}

void HumanoidInVehicleIKController::ProcessPlayerAnimatorIK(bool isReloading) {
    constexpr float BodyIKWeight = 0.4f;
    if (!animator) return;
    const float share = smoothTime > 0 ? Clamp01(static_cast<float>(Now() - startTime) / smoothTime) : 1;
    const float weight = Lerp(fromIKWeight, toIKWeight, share);
    IkGoals goals;
    const auto follow = [&](Limb limb, const Ref<Object>& target, const Ref<Object>& hint) {
        LimbGoal& goal = goals.At(limb);
        if (target) {
            goal.position = target->Pose().Position();
            goal.rotation = target->Pose().Rotation();
            goal.positionWeight = goal.rotationWeight = weight;
        }
        if (hint) {
            goal.hint = hint->Pose().Position();
            goal.hintWeight = weight;
        }
    };
    if (!isShooting) follow(Limb::RightHand, targets.RightHand, targets.RightElbow);
    follow(Limb::LeftHand, targets.LeftHand, targets.LeftElbow);
    follow(Limb::RightFoot, targets.RightFoot, targets.RightKnee);
    follow(Limb::LeftFoot, targets.LeftFoot, targets.LeftKnee);
    if (isShooting) goals.look = {lookPosition, 1, BodyIKWeight};
    if (isShooting && !isReloading) PointGun(goals.At(Limb::RightHand));
    animator->Goals() = goals;
}

}  // namespace Vontra::Zan::Mission::Vehicle
