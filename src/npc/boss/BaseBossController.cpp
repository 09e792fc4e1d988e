#include "npc/boss/BaseBossController.h"

#include <algorithm>

#include "combat/voidzone/IVoidZoneManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/animation/Animator.h"
#include "engine/objects/World.h"
#include "npc/shoot/INPCShootManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Boss {

BaseBossController::BaseBossController(const Surroundings& surroundings, BossStatus& bossStatus,
                                       std::vector<BossWeaponConfig> weapons, BossTaskInfoContainer infoContainer)
    : around(surroundings), status(bossStatus), weaponConfigs(std::move(weapons)), info(std::move(infoContainer)) {}

double BaseBossController::Now() const { return around.world.GetTime().Now(); }

void BaseBossController::SetPresenter(BossPresenter& newPresenter) { presenter = &newPresenter; }

void BaseBossController::ProcessUpdate() {
    ProcessAction();
    for (const ProcessedProjectile& each : processedProjectiles) {
        if (!each.Projectile) continue;
        around.targetMarkManager.SetTarget("Danger", each.MarkID, each.Projectile->Pose().Position());
    }
}

void BaseBossController::BossDie() { GetAnimator().SetBool("Die", true); }

// Where he goes.

void BaseBossController::MoveToKeyPoint(int index) {
    const bool isThere = index >= 0 && index < static_cast<int>(info.keyPoints.size());
    if (isThere) SetMovementPoint(info.keyPoints[index].position);
}

void BaseBossController::RotateOnTarget(const Object& target) {
    const Vec3 way = (target.Pose().Position() - GetBossPosition()).Flat();
    if (way != Vec3()) presenter->Pose().SetRotation(Quat::Look(way));
}

// How he fights.

void BaseBossController::StartUseWeapon(Object& target, Vec3 targetOffset, int weaponIndex) {
    Animator& animator = GetAnimator();
    if (IsAttacking() || animator.State().tag == "ActionState") return;
    const BossWeaponSettings& settings = *weaponConfigs[weaponIndex].BossWeaponSettings;
    animator.Controller().SetClip("DummyAction", settings.AttackClip);
    animator.SetFloat("ActionSpeed", settings.ActionAnimSpeed);
    animator.SetTrigger("DoAction");
    weaponForActionInUse = weaponIndex;
    actionTarget = &target;
    actionTargetOffset = targetOffset;
    startActionTime = Now();
    actionPerformed = false;
}

void BaseBossController::ProcessAction() {
    constexpr double WaitAnimTime = 5;  // s
    if (!IsAttacking()) return;
    const AnimatorStateInfo state = GetAnimator().State();
    if (state.tag != "ActionState") {
        // It is over, or it never comes.
        if (!actionPerformed && Now() - startActionTime < WaitAnimTime) return;
        GetAnimator().ResetTrigger("DoAction");
        weaponForActionInUse = None;
        return;
    }
    if (actionPerformed) return;
    // Whoever has fallen meanwhile is another object now: that is his chance to get up.
    if (!actionTarget || !actionTarget->IsActiveInHierarchy()) return CancelUseWeapon();
    RotateOnTarget(*actionTarget);
    BossWeaponConfig& weapon = weaponConfigs[weaponForActionInUse];
    if (state.time < weapon.BossWeaponSettings->ActionMoment) return;
    actionPerformed = true;
    Perform(weapon, *actionTarget, actionTargetOffset);
}

void BaseBossController::CancelUseWeapon() {
    if (!IsAttacking()) return;
    GetAnimator().SetTrigger("CancelAction");
    weaponForActionInUse = None;
}

void BaseBossController::AttackWithWeapon(int weaponIndex, const Object& target, Vec3 targetOffset) {
    Perform(weaponConfigs[weaponIndex], target, targetOffset);
}

Object& BaseBossController::ShotOrigin(const BossWeaponConfig& weapon) const {
    Object* const muzzle = presenter->GetWeaponMuzzle();
    if (muzzle && weapon.BossWeaponSettings->UseMuzzleIfPossible) return *muzzle;
    return *presenter->GetModelHelper().GetBoneTransform(weapon.BossWeaponSettings->PerformBone);
}

/// Blows are areas that hurt, see AOEAttack.
void BaseBossController::Perform(BossWeaponConfig& weapon, const Object& target, Vec3 targetOffset) {
    Object& origin = ShotOrigin(weapon);
    const Vec3 from = origin.Pose().Position(), to = target.Pose().Position() + targetOffset;
    const WeaponType type = weapon.Weapon->Values().weaponType;
    if (type == WeaponType::Range) {
        around.shootManager.NPCShoot(status.BossID, weapon, origin, from, (to - from).Normalized());
    }
    if (type != WeaponType::Projectile) return;
    for (int i = dynamic_cast<const IRangeWeapon&>(*weapon.Weapon).Range().bulletsCount; i > 0; --i) {
        auto* const projectile = around.shootManager.ShootProjectile(status.BossID, weapon, origin, from, to, {});
        if (!projectile) return;
        projectile->AddReceiver(*this);
        processedProjectiles.push_back(
            {projectile, around.runtimeGeneratorID.GetUniqueID(), {}, ISoundManager::NoPlayback});
    }
}

void BaseBossController::GrenadeStartDelay(Grenade& grenade) {
    for (ProcessedProjectile& each : processedProjectiles) {
        if (!each.Projectile.Is(&grenade)) continue;
        each.SoundID = around.soundManager.Play(grenade.DelaySound(), grenade.Owner());
        each.VFXParameters.Set(grenade.DelayEffect(), &grenade.Owner());
        around.vfxManager.PlayEffect(each.VFXParameters);
    }
}

void BaseBossController::OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) {
    const auto found = std::ranges::find_if(
        processedProjectiles, [&](const ProcessedProjectile& each) { return each.Projectile.Is(&result.projectile); });
    if (found == processedProjectiles.end()) return;
    around.soundManager.Stop(found->SoundID);
    around.vfxManager.StopEffect(found->VFXParameters);
    processedProjectiles.erase(found);
}

bool BaseBossController::AOEAttack(const Bounds& bounds) {
    const Transform& pose = presenter->Pose();
    around.voidZoneManager.ProcessBoxZone(status.BossID, VoidZoneType::BeachBoss, pose.ToWorld().Point(bounds.center),
                                          pose.Rotation(), bounds.half * 2);
    constexpr Vec3 PlayerSize(0.4f, 0.9f, 0.4f);  // m, half of it
    return Bounds{bounds.center, bounds.half + PlayerSize}.Contains(
        pose.PointToLocal(around.playerManager.GetPlayerPosition()));
}

void BaseBossController::PlaceWeaponModelInHand(int weaponIndex) {
    if (weaponIndex == None) return presenter->RemoveCurrentWeapon();
    presenter->PlaceWeaponInHand(weaponConfigs[weaponIndex]);
}

const NPCSpawnSet* BaseBossController::GetNPCSpawnSetByIndex(int index) const {
    return index >= 0 && index < static_cast<int>(info.npcSpawnSets.size()) ? &info.npcSpawnSets[index] : nullptr;
}

// What one sees of it.

void BaseBossController::SetCustomAnimation(const Asset<AnimationClip>& clip, bool applyRootMotion) {
    if (clip == currentCustomAnimation) return;
    currentCustomAnimation = clip;
    Animator& animator = GetAnimator();
    if (clip) {
        isSecondCustomAnimation = !isSecondCustomAnimation;
        animator.Controller().SetClip(isSecondCustomAnimation ? "DummyCustomAnimation2" : "DummyCustomAnimation", clip);
        animator.SetBool("SecondCustomAnimation", isSecondCustomAnimation);
    }
    animator.SetBool("PlayCustomAnimation", static_cast<bool>(clip));
    animator.rootMotion = applyRootMotion;
}

void BaseBossController::SetAnimationTrigger(const std::string& trigger) { GetAnimator().SetTrigger(NameId(trigger)); }

}  // namespace Vontra::Zan::Mission::Boss
