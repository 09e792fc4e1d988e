#include "player/onfoot/DefaultPlayerActorIKController.h"

#include <stdexcept>

#include "combat/weapon/IWeapon.h"
#include "combat/weapon/WeaponParts.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"

namespace Vontra::Zan::Mission::Player {

static float LengthOf(const Asset<AnimationClip>& clip) { return clip ? clip->Length() : 0; }

double DefaultPlayerActorIKController::Now() const { return body->GetWorld().GetTime().Now(); }

void DefaultPlayerActorIKController::Init(Animator& figure) {
    animator = &figure;
    body = &figure.Owner();
    weaponLayerCurve = reloadCurve = itemUseCurve = {};
    itemUseCurve.Reshape(LengthOf(animator->Controller().Clip("ItemUse")));
    ikWeight = 0;
}

void DefaultPlayerActorIKController::SetRangeWeaponConfig(const IRangeWeapon& weapon) {
    constexpr float CurveReloadUpDownTime = 0.1f;  // of the reload
    const RangeWeaponValues& values = weapon.Range();
    animator->Controller().SetClips(values.animatorOverrideControllerForPlayer);
    weaponLayer = animator->LayerIndex("Weapon Layer");
    reloadTime = 1 / values.reloadSpeed;
    shootTime = 1 / values.fireRate;
    const float rise = CurveReloadUpDownTime * reloadTime;
    reloadCurve.Reshape(rise, reloadTime - 2 * rise, rise);
    animator->SetFloat("WeaponReloadSpeed", LengthOf(animator->Controller().Clip("WeaponReload")) / reloadTime);

    settings = values.weaponIKSettings;
    if (ikPoints) poolManager->ReturnToPool(ikPoints.Get());
    ikPoints = {};
    if (!settings.IKPointsPrefab) return;
    ikParent = animator->Bone(settings.IKParent);
    if (!ikParent) throw std::runtime_error(ToText(settings.IKParent) + " not found");
    ikPoints = poolManager->GetFromPool<WeaponIKPoints>(settings.IKPointsPrefab, ikParent->Pose().Position());
    if (!ikPoints) throw std::runtime_error("IKPoints object doesn't have WeaponIKPoints");
}

void DefaultPlayerActorIKController::RaiseWeaponLayer(float stay) {
    const double now = Now();
    const bool isUp = now - weaponLayerStart >= WeightCurve::UsualRise;
    weaponLayerStart = isUp ? now - WeightCurve::UsualRise : now;
    weaponLayerCurve.Reshape(stay);
}
void DefaultPlayerActorIKController::PlayerShoot() {
    RaiseWeaponLayer(shootTime);
    lastShootTime = Now();
}
void DefaultPlayerActorIKController::PlayerRecharge() {
    RaiseWeaponLayer(reloadTime);
    lastRechargeTime = Now();
}
void DefaultPlayerActorIKController::PlayItemUsingAnimation(const Asset<AnimationClip>& clip) {
    if (clip) {
        animator->Controller().SetClip("ItemUse", clip);
        itemUseCurve.Reshape(LengthOf(clip));
    }
    itemUseStart = Now();
}

void DefaultPlayerActorIKController::SetHitPosition(Vec3 hitPosition) {
    if (!ikPoints) return;
    const Vec3 way = hitPosition - ikPoints->weaponPivot->Pose().Position();
    // What is near lies far beside the line from his chest to the crosshair, without any scatter.
    constexpr float Widest = 0.05f;
    const Vec3 offset = lookAtDirection.Normalized() - way.Normalized();
    lookAtDirectionOffset = offset * Min(1, Widest / Max(1e-5f, offset.Length()));
}

void DefaultPlayerActorIKController::ProcessUpdate() {
    const float weight = weaponLayerCurve.At(Now() - weaponLayerStart);
    animator->SetLayerWeight(weaponLayer, Clamp01(weight + doActionWeight));
    FollowAim();
    const double sinceUse = Now() - itemUseStart;
    if (sinceUse <= itemUseCurve.End()) doActionWeight = itemUseCurve.At(sinceUse);
}

/// How far the last shot still throws the gun off.
float DefaultPlayerActorIKController::ScatterShare(double sinceShot) const {
    if (sinceShot >= settings.ScatterIKWeightCurve.Duration()) return 0;
    return Clamp01(settings.ScatterIKWeightCurve.Evaluate(static_cast<float>(sinceShot)));
}

void DefaultPlayerActorIKController::FollowAim() {
    constexpr float LookAtPointDistance = 100;  // m
    if (!ikPoints || !ikParent) return;
    Transform& rig = ikPoints->Pose();
    Transform& pivot = ikPoints->weaponPivot->Pose();
    rig.SetPosition(ikParent->Pose().Position());
    reloadIKWeight = 1 - reloadCurve.At(Now() - lastRechargeTime);
    Vec3 aim = lookAtDirection;
    const float scatter = ScatterShare(Now() - lastShootTime);
    if (scatter > 0) {
        aim = Lerp(aim, aim + lookAtDirectionOffset, scatter).Normalized();
    }
    pivot.SetPosition(rig.Position() - pivot.Forward() * (settings.IKRecoilShift * scatter));
    const Quat rotation = settings.RotationLimiter.ClampRotation(body->Pose().Rotation(), Quat::Look(aim)).rotation;
    pivot.SetRotation(rotation * Quat::Euler(-settings.IKRecoilLift * scatter, 0, 0));

    targets.look.position = pivot.Position() + rotation * Vec3::Forward() * LookAtPointDistance;
    const auto take = [&](Limb limb, const Object& point) {
        targets.At(limb).position = point.Pose().Position();
        targets.At(limb).rotation = point.Pose().Rotation();
    };
    take(Limb::RightHand, *ikPoints->rightHandPoint);
    take(Limb::LeftHand, *ikPoints->leftHandPoint);
    targets.At(Limb::RightHand).hint = ikPoints->rightElbowPoint->Pose().Position();
}

void DefaultPlayerActorIKController::ProcessPlayerAnimatorIK() {
    constexpr float BodyIKWeight = 0.4f;
    ikWeight = Clamp01(ikWeight);
    const float hands = ikWeight * reloadIKWeight;
    LimbGoal& right = targets.At(Limb::RightHand);
    right.positionWeight = right.rotationWeight = right.hintWeight = hands;
    LimbGoal& left = targets.At(Limb::LeftHand);
    left.positionWeight = left.rotationWeight = (1 - doActionWeight) * hands;
    targets.look.weight = ikWeight;
    targets.look.bodyWeight = ikWeight * BodyIKWeight;
    if (animator && ikPoints) animator->Goals() = targets;
}

}  // namespace Vontra::Zan::Mission::Player
