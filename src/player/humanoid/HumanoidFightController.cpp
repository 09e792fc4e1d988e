#include "player/humanoid/HumanoidFightController.h"

#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/IWeapon.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "player/humanoid/ModelHelper.h"
#include "services/sound/ISoundManager.h"

namespace Vontra::Zan::Mission::NPC {

namespace {

constexpr NameId Forward("Forward"), Side("Side"), Aim("Aim"), Fight("Fight"), HitID("HitID"), Hit("Hit");

constexpr float KickPositionOffset = 0.5f;  // m: nearer than his reach less this, he steps back
constexpr float LongestChase = 1.5f;        // s, then he strikes anyway
constexpr float ChaseSpeed = 2;             // 1/s
constexpr float ChaseAngleSpeed = 10;       // 1/s
constexpr float StickToGroundPower = 5;     // m/s

}  // namespace

void HumanoidFightController::Init(Body& rigidbody, Animator& animator, int presenterID,
                                   Common::ModelHelper& newModelHelper) {
    controlledRigidbody = &rigidbody;
    controlledAnimator = &animator;
    modelHelper = &newModelHelper;
    id = presenterID;
}

Animator& HumanoidFightController::GetAnimator() const { return *controlledAnimator; }
Object& HumanoidFightController::Self() const { return controlledRigidbody->Owner(); }
double HumanoidFightController::Now() const { return around.world.GetTime().Now(); }

void HumanoidFightController::MoveProcess() {
    if (!isProcessed) {
        StartBlow();
    } else if (state == PlayerState::Chase) {
        if (IsReadyToStrike()) {
            state = PlayerState::ChaseComplete;
            if (canTouchTarget) HitTarget(true);
            controlledAnimator->SetBool(Fight, true);
            controlledAnimator->SetInt(HitID, hitID);
            controlledAnimator->SetTrigger(Hit);
        }
    } else if (state == PlayerState::ChaseComplete) {
        state = PlayerState::Idle;
    } else if (state == PlayerState::Idle) {
        kickTime = forwardTimer = 0;
        state = PlayerState::Kick;
    } else {
        Kick();
    }
    TurnToTarget();
    CheckGround();
    controlledAnimator->SetLayerWeight(controlledAnimator->LayerIndex("Weapon Layer"), 0);
}

void HumanoidFightController::StartBlow() {
    SelectTarget();
    ChooseMove();
    state = PlayerState::Chase;
    chaseTime = 0;
    isTargetHitted = isTryOtherHit = canTouchTarget = false;
    isProcessed = true;
    controlledRigidbody->SetFrozenAxes(Body::TurnX | Body::TurnY | Body::TurnZ);
    UpdateAim();
}

/// Never the same one twice in a row.
void HumanoidFightController::ChooseMove() {
    const int count = static_cast<int>(movesFightInfos.size());
    int index = count > 1 ? around.world.GetRandom().Range(0, count) : 0;
    if (count > 1 && index == moveIndex) index = moveIndex == 0 ? 1 : moveIndex - 1;
    moveIndex = index;
    currentMoveInfo = movesFightInfos.at(index);
    AnimatorController& clips = controlledAnimator->Controller();
    clips.SetClip("IdleFist", currentMoveInfo->idleAnimation);
    // The punch that isn't playing gets the new clip.
    clips.SetClip(hitID > 0 ? "PunchStraight" : "PunchStep", currentMoveInfo->hitAnimation);
}

bool HumanoidFightController::IsReadyToStrike() {
    Animator& animator = *controlledAnimator;
    animator.SetFloat(Forward, 0);
    animator.SetFloat(Side, 0);
    animator.SetBool(Aim, false);
    if (!onGround) return false;
    const Object* const target = GetTargetTransform();
    if (!target) return true;
    const float distance = Distance(target->Pose().Position(), Self().Pose().Position());
    const float reach = currentMoveInfo->moveShift;
    if (distance >= reach - KickPositionOffset && distance <= reach) return canTouchTarget = true;
    const float delta = around.world.GetTime().Delta();
    chaseTime += delta;
    if (chaseTime > LongestChase) return true;
    forwardTimer += ChaseSpeed * delta;
    animator.SetFloat(Forward, distance > reach ? Clamp01(forwardTimer) : -Clamp01(forwardTimer));
    animator.rootMotion = onGround;
    return false;
}

void HumanoidFightController::Kick() {
    kickTime += around.world.GetTime().Delta();
    controlledAnimator->rootMotion = true;
    if (kickTime > currentMoveInfo->GetHitTime()) {
        if (const Object* const target = GetTargetTransform()) {
            canTouchTarget =
                Distance(target->Pose().Position(), Self().Pose().Position()) <= currentMoveInfo->moveShift;
            if (canTouchTarget) HitTarget(false);
        }
        TryOtherHit();
    }
    if (kickTime > currentMoveInfo->GetAnimationEndTime()) {
        hitID = 1 - hitID;
        Release();
    }
}

void HumanoidFightController::TurnToTarget() {
    const Object* const target = GetTargetTransform();
    if (!target) return;
    Transform& pose = Self().Pose();
    const Vec3 direction = (target->Pose().Position() - pose.Position()).Normalized().Flat();
    if (direction == Vec3()) return;
    pose.SetRotation(
        Slerp(pose.Rotation(), Quat::Look(direction), Clamp01(ChaseAngleSpeed * around.world.GetTime().Delta())));
}

void HumanoidFightController::CheckGround() {
    constexpr float RayStart = 0.1f, RayLength = 0.5f;  // m
    const Vec3 position = Self().Pose().Position();
    const auto floor = around.world.Get<Physics>().Raycast({position + Vec3(0, RayStart, 0), -Vec3::Up()}, RayLength,
                                                           {around.groundLayerMask, Triggers::Ignored});
    onGround = floor.has_value();
    if (floor && Distance(position, floor->point) > 1e-4f) {
        const float step = StickToGroundPower * around.world.GetTime().Delta();
        Self().Pose().SetPosition(MoveTowards(position, floor->point, step));
    }
    controlledRigidbody->SetGravity(!onGround);
    if (onGround) controlledRigidbody->SetVelocity(controlledRigidbody->Velocity().Flat());
}

void HumanoidFightController::UpdateAim() { controlledAnimator->SetBool(Aim, false); }

HumanoidFightController::Blow HumanoidFightController::MakeBlow() const {
    const Object& bone = *modelHelper->GetBoneTransform(currentMoveInfo->attackBone);
    return {curWeapon->Values().damage, curWeapon->Values().damageType,
            bone.Pose().Position() + bone.Pose().Rotation() * currentMoveInfo->attackBoneOffset,
            Self().Pose().Forward()};
}

void HumanoidFightController::Strike(int targetID, const Blow& blow) const {
    around.dialer.Dial<IMeleeHitReceiverManager>(targetID).HitMelee(targetID, id, blow.damage, blow.position,
                                                                    blow.direction, blow.damageType);
}

void HumanoidFightController::HitTarget(bool aggroOnly) {
    if (!currentTarget || isTargetHitted) return;
    isTargetHitted = !aggroOnly;
    if (!aggroOnly) Strike(*currentTarget, MakeBlow());
}

void HumanoidFightController::TryOtherHit() {
    if (std::exchange(isTryOtherHit, true)) return;
    around.soundManager.Play("Attack/Melee", Self());
}

void HumanoidFightController::Release() {
    if (!std::exchange(isProcessed, false)) return;
    controlledAnimator->SetBool(Fight, false);
}

void HumanoidFightController::Reset() {
    currentTarget.reset();
    isProcessed = false;
}

}  // namespace Vontra::Zan::Mission::NPC
