#include "npc/people/NPCController.h"

#include <cmath>
#include <stdexcept>

#include "combat/weapon/NPCWeaponInfo.h"
#include "core/chance/Pick.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/people/INPCPaths.h"

namespace Vontra::Zan::Mission::NPC {

namespace {

constexpr double RolloutCooldown = 3;  // s

bool IsSideState(const AnimatorStateInfo& state) { return state.tag == "Hitted" || state.tag == "InTauntState"; }

}  // namespace

NPCController::NPCController(const Surroundings& surroundings, std::shared_ptr<NPCStatus> npcStatus,
                             std::vector<NPCWeaponConfig> usedWeapons)
    : around(surroundings),
      status(std::move(npcStatus)),
      weapons(std::move(usedWeapons)),
      movementController(around.movement),
      fightController(around.fight),
      rememberedPositions(static_cast<size_t>(Max(1, std::round(around.reactionCurve.LargestValue() / Time::Step)))) {}

double NPCController::Now() const { return around.movement.world.GetTime().Now(); }
Animator& NPCController::GetAnimator() const { return presenter->GetAnimator(); }

void NPCController::SetPresenter(SmartNPCPresenter& newPresenter) {
    presenter = &newPresenter;
    newPresenter.SetSensorReceiver(this);
    movementController.Init(newPresenter.GetRigidbody(), *newPresenter.GetMainCollider(), newPresenter.GetAnimator());
    fightController.Init(newPresenter.GetRigidbody(), newPresenter.GetAnimator(), newPresenter.ID(),
                         newPresenter.GetModelHelper());
    if (currentWeapon != -1) {
        TakeWeaponInHand();
    } else if (!weapons.empty()) {
        SelectWeapon(0);
    }
}

void NPCController::Process() {
    constexpr float StopDistance = 1.5f;  // m
    FollowShootTarget();
    const std::optional<Vec3> point = SteeringPoint();
    HumanoidMovementInput input;
    input.AimInput = static_cast<bool>(shootTarget);
    input.LookDirection = LookDirection(point);
    const bool isThere = lastPointForPath && Distance(GetNPCPosition(), *lastPointForPath) <= StopDistance;
    if (point && !isThere) {
        SetInputs(input, *point);
        AvoidObstacles(input, *point);
    }
    if (delayedChangeWeapon && GetAnimator().LayerWeight(GetAnimator().LayerIndex("Weapon Layer")) == 1) {
        delayedChangeWeapon = false;
        TakeWeaponInHand();
    }
    input.JumpAsideInput = std::exchange(wantsToJumpAside, false);
    Locomotion(input);
    std::ranges::fill(blocked, false);
}

void NPCController::Locomotion(const HumanoidMovementInput& input) {
    constexpr float MinVelocityToHardLanding = -9;  // m/s
    const bool isBusy = IsSideState(GetAnimator().State());
    if (!isBusy && (inFightState || fightController.IsProcessed())) return fightController.MoveProcess();
    const bool wasInAir = !movementController.IsOnGround();
    const float verticalSpeed = presenter->GetRigidbody().Velocity().y;
    movementController.MoveProcess(input);
    fightController.Release();
    GetAnimator().SetLayerWeight(GetAnimator().LayerIndex("Weapon Layer"), 1);
    if (!wasInAir || !movementController.IsOnGround()) return;
    if (!std::exchange(inAirFromJumper, false) && verticalSpeed < MinVelocityToHardLanding) hardLanding = verticalSpeed;
}

// Where he goes.

void NPCController::SetMovementPoint(std::optional<Vec3> point) {
    constexpr float PathActualRange = 2;  // m
    movementPoint = point;
    inFightState = false;
    if (!point) {
        path.reset();
        lastPointForPath.reset();
    } else if (!lastPointForPath || Distance(*point, *lastPointForPath) > PathActualRange) {
        lastPointForPath = point;
        around.paths.AsyncGetPathToTarget(*this, *point);
    }
}

void NPCController::PathCalculated(std::vector<Vec3> waypoints) {
    const size_t first = waypoints.size() > 1 ? 1 : 0;  // he stands at the first one
    path = Waypoints{std::move(waypoints), first, Now()};
    lastWaypointReached = false;
}

std::optional<Vec3> NPCController::SteeringPoint() {
    constexpr float DistanceForNextWaypoint = 1.2f, Reached = 0.4f;  // m
    constexpr double PathLifeTime = 5;                               // s
    const Vec3 position = GetNPCPosition();
    if (!path) {
        lastWaypointReached = movementPoint && Distance(position, *movementPoint) < DistanceForNextWaypoint;
        return movementPoint;
    }
    const std::vector<Vec3>& points = path->points;
    const float distance = Distance(position, points[path->next]);
    const bool isLast = path->next + 1 >= points.size();
    // Before a corner he waits with the turn until nothing is between him and the next one.
    if (distance < Reached ||
        (distance < DistanceForNextWaypoint && (isLast || around.paths.IsWayFree(position, points[path->next + 1])))) {
        if (isLast) {
            path.reset();
            lastWaypointReached = true;
            return movementPoint;
        }
        ++path->next;
    }
    if (movementPoint && Now() - path->getTime >= PathLifeTime) {
        path->getTime = Now();
        around.paths.AsyncGetPathToTarget(*this, *movementPoint);
    }
    return path->points[path->next];
}

Vec3 NPCController::LookDirection(std::optional<Vec3> point) const {
    constexpr float TooNear = 0.2f;  // m
    const Vec3 position = GetNPCPosition();
    const Vec3 ahead = GetNPCRotation() * Vec3::Forward();
    if (shootTarget) {
        const Vec3 way = shootTarget->Pose().Position() - position;
        return way.Flat().Length() <= TooNear ? ahead : way.Normalized();
    }
    const Vec3 way = point ? (*point - position).Normalized() : Vec3();
    return way == Vec3() ? ahead : way;
}

void NPCController::SetInputs(HumanoidMovementInput& input, Vec3 point) const {
    if (!input.AimInput) {
        input.ForwardInput = forwardInputWithoutAim;
        return;
    }
    const Vec3 local = presenter->Pose().DirectionToLocal((point - GetNPCPosition()).Normalized());
    input.ForwardInput = local.z;
    input.SideInput = local.x;
}

void NPCController::AvoidObstacles(HumanoidMovementInput& input, Vec3 point) {
    constexpr float AvoidAnglePerTick = 10, MinDiffForAvoidTick = 3;  // degrees
    constexpr double TimeBetweenTurns = 0.2, AvoidObstacleTime = 1;   // s
    constexpr float IgnoreSensorDistanceWhenNavmesh = 2;              // m
    constexpr float SpeedMultiplerOnBlockedForward = 0.2f, LeastForwardInput = 0.5f;
    // Who aims may walk sideways or backwards: whatever he has before him then isn't in his way.
    if (input.AimInput && input.ForwardInput < LeastForwardInput) return avoidAngle.reset();
    const double now = Now();
    const auto turned = [&](Vec3 direction) { return Quat::AngleAxis(avoidAngle.value_or(0), Vec3::Up()) * direction; };
    const bool isFrontBlocked = IsBlocked(CollisionSensorType::Front);
    if (isFrontBlocked) {
        const Vec3 look = input.LookDirection.Flat().Normalized();
        const Vec3 way = look * input.ForwardInput + Cross(Vec3::Up(), look) * input.SideInput;
        const bool isTurnedThere = Angle(turned(way), GetNPCRotation() * Vec3::Forward()) < MinDiffForAvoidTick;
        if (!avoidAngle || isTurnedThere || now - lastAvoidTurn > TimeBetweenTurns) {
            const bool right = IsBlocked(CollisionSensorType::Right), left = IsBlocked(CollisionSensorType::Left);
            const float angle = avoidAngle.value_or(0);
            const float side = right && left ? (angle < 0 ? -1.0f : 1.0f) : right ? -1.0f : left ? 1.0f : 0.0f;
            if (side != 0) avoidAngle = angle + side * AvoidAnglePerTick;  // else he pushes past
            lastAvoidTurn = now;
        }
        avoidStartTime = now;
    }
    const bool isNearCorner = path && Distance(GetNPCPosition(), point) <= IgnoreSensorDistanceWhenNavmesh;
    if (!avoidAngle || isNearCorner) return;
    input.LookDirection = turned(input.LookDirection);
    if (input.AimInput) {
        const Vec3 local = presenter->Pose().DirectionToLocal(input.LookDirection).Normalized();
        input.ForwardInput = local.z;
        input.SideInput = local.x;
    }
    if (isFrontBlocked) input.ForwardInput *= SpeedMultiplerOnBlockedForward;
    if (now - avoidStartTime > AvoidObstacleTime) avoidAngle.reset();
}

void NPCController::NPCStepOnJumper(Vec3 force) {
    movementController.ApplyAdditionalJump(force);
    inAirFromJumper = true;
}

bool NPCController::IsCanRollout() const {
    return Now() - lastRolloutTime > RolloutCooldown && !IsSideState(GetAnimator().State());
}

void NPCController::JumpAside() {
    if (!presenter || !IsCanRollout()) return;
    wantsToJumpAside = true;
    lastRolloutTime = Now();
    GetAnimator().SetBool("JumpAsideToRight", around.movement.world.GetRandom().Share() > 0.5f);
}

// What he has in his hand.

WeaponType NPCController::CurrentWeaponType() const {
    return currentWeapon == -1 ? WeaponType::Melee : weapons[currentWeapon].Weapon->Values().weaponType;
}

int NPCController::FindWeapon(WeaponType type) const {
    for (size_t i = 0; i < weapons.size(); ++i) {
        if (weapons[i].IsCanUse && weapons[i].Weapon->Values().weaponType == type) return static_cast<int>(i);
    }
    return -1;
}

void NPCController::ChangeWeapon(WeaponType type) {
    if (currentWeapon != -1 && CurrentWeaponType() == type) return;
    const int index = FindWeapon(type);
    if (index == -1) {
        throw std::runtime_error("NPC '" + presenter->Owner().Name() +
                                 "' doesn't have requirement weapon with type: '" + ToText(type) + "'");
    }
    const Animator& animator = GetAnimator();
    delayedChangeWeapon = type != WeaponType::Melee && animator.LayerWeight(animator.LayerIndex("Weapon Layer")) < 1;
    SelectWeapon(index);
}

void NPCController::SelectWeapon(int index) {
    if (index == currentWeapon) return;
    currentWeapon = index;
    if (presenter && !delayedChangeWeapon) TakeWeaponInHand();
    if (CurrentWeaponType() != WeaponType::Melee) weapons[index].ChangeWeaponStartTime = Now();
}

void NPCController::TakeWeaponInHand() {
    const NPCWeaponConfig& config = weapons[currentWeapon];
    presenter->PlaceWeaponInHand(config);
    GetAnimator().SetBool("HasWeapon", CurrentWeaponType() != WeaponType::Melee);
    GetAnimator().SetFloat("ShootSpeed", config.ShootSpeed);
    GetAnimator().SetFloat("WeaponReloadSpeed", config.ReloadSpeed);
    if (const auto* const melee = dynamic_cast<const NPCMeleeWeaponInfo*>(config.Weapon)) {
        fightController.SetMeleeFightMoveInfos(melee->meleeFightMoveInfos);
        fightController.SetWeapon(melee);
    }
}

void NPCController::ForceUseWeapon(const std::string& weaponName) {
    std::erase_if(weapons, [&](const NPCWeaponConfig& each) { return each.Weapon->GetName() != weaponName; });
    for (NPCWeaponConfig& weapon : weapons) weapon.IsCanUse = true;
    currentWeapon = -1;
    if (!weapons.empty()) SelectWeapon(0);
}

void NPCController::ToggleWeapon(const std::string& weaponName, bool isAvailable) {
    for (NPCWeaponConfig& weapon : weapons) {
        if (weapon.Weapon->GetName() == weaponName) weapon.IsCanUse = isAvailable;
    }
}

bool NPCController::IsRechargeState() {
    const bool isGun = currentWeapon != -1 && CurrentWeaponType() != WeaponType::Melee;
    return isGun && weapons[currentWeapon].RechargeStartTime != -1 &&
           around.shootManager.IsAvailableToShoot(weapons[currentWeapon]) == CheckAvailableShootResult::Recharge;
}

// How he shoots.

void NPCController::SetShootTarget(Object* target, Vec3 offset) {
    if (!shootTarget.Is(target)) {
        targetPositions.clear();
        shootTarget = target;
    }
    targetOffset = offset;
}

void NPCController::FollowShootTarget() {
    if (!shootTarget) return;
    targetPositions.push_back(shootTarget->Pose().Position());
    if (targetPositions.size() > rememberedPositions) targetPositions.erase(targetPositions.begin());
}

/// Nobody aims at once where someone has just run to.
Vec3 NPCController::RememberedTarget() const {
    if (targetPositions.empty()) return shootTarget->Pose().Position();
    const float reaction = around.reactionCurve.Evaluate(around.movement.world.GetRandom().Share());
    const auto steps = static_cast<size_t>(Max(0, std::round(reaction / Time::Step)));
    const size_t newest = targetPositions.size() - 1;
    return targetPositions[newest - std::min(steps, newest)];
}

void NPCController::ShootInTarget() {
    if (!shootTarget || CurrentWeaponType() == WeaponType::Melee || IsSideState(GetAnimator().State())) return;
    NPCWeaponConfig& config = weapons[currentWeapon];
    const bool wasLoading = config.RechargeStartTime != -1;
    const CheckAvailableShootResult result = around.shootManager.IsAvailableToShoot(config);
    const CheckAvailableShootResult before = std::exchange(lastShootResult, result);
    if (result == CheckAvailableShootResult::BurstDelay && before == CheckAvailableShootResult::Available) Taunt();
    if (result == CheckAvailableShootResult::Recharge && !wasLoading && config.RechargeStartTime != -1) {
        GetAnimator().SetTrigger("Recharge");
    }
    if (result != CheckAvailableShootResult::Available) return;
    const auto muzzle = presenter->GetMuzzleProjection();
    if (muzzle && IsTargetOnSightLine(*muzzle)) Fire(*muzzle);
}

/// In the pause after a burst.
void NPCController::Taunt() {
    constexpr float TauntChance = 0.1f;
    const Asset<NPCTauntAnimationsSet>& set = status->Info->tauntAnimationsSet;
    Random& random = around.movement.world.GetRandom();
    const auto* const clip = set ? RandomElement(set->animationClips, random) : nullptr;
    if (!clip || random.Share() > TauntChance) return;
    GetAnimator().Controller().SetClip("Taunt", *clip);
    GetAnimator().SetTrigger("Taunt");
}

bool NPCController::IsTargetOnSightLine(Vec3 muzzle) const {
    constexpr float SightLineDotForShooting = 0.9f;
    const Vec3 way = shootTarget->Pose().Position() + targetOffset - muzzle;
    return Dot(way.Flat().Normalized(), (GetNPCRotation() * Vec3::Forward()).Flat().Normalized()) >=
           SightLineDotForShooting;
}

void NPCController::Fire(Vec3 muzzle) {
    GetAnimator().SetTrigger("Shoot");
    NPCWeaponConfig& config = weapons[currentWeapon];
    Object& muzzlePoint = *presenter->GetWeaponMuzzle();
    if (CurrentWeaponType() == WeaponType::Projectile) {
        const Vec3 target = shootTarget->Pose().Position();
        const Vec3 before = targetPositions.size() > 1 ? targetPositions[targetPositions.size() - 2] : target;
        around.shootManager.ShootProjectile(presenter->ID(), config, muzzlePoint, muzzle, target + targetOffset,
                                            target - before);
    } else {
        around.shootManager.NPCShoot(presenter->ID(), config, muzzlePoint, muzzle,
                                     (RememberedTarget() + targetOffset - muzzle).Normalized());
    }
}

bool NPCController::IsTargetInVision(Object* target, Vec3 offset) {
    constexpr double CheckVisionValidResultPeriod = 0.8;  // s
    if (!target) return false;
    if (seenTarget.Is(target) && Now() - lastVisionCheck <= CheckVisionValidResultPeriod) return lastVision;
    const auto muzzle = presenter->GetMuzzleProjection();
    if (!muzzle) return true;
    seenTarget = target;
    lastVisionCheck = Now();
    return lastVision = around.shootManager.TargetInVision(presenter->ID(), *muzzle, *target, offset);
}

// What a hit does to him.

void NPCController::MeleeHitted() {
    constexpr int HitStanInMeleeFightProbability = 50, MeleeHittedAnimationCount = 2;
    if (!presenter) return;
    Random& random = around.movement.world.GetRandom();
    const int draw = random.Range(0, 100);
    if (!CurrentWeaponIsRanged() && draw < HitStanInMeleeFightProbability) return;
    GetAnimator().SetInt("MeleeHittedType", random.Range(0, MeleeHittedAnimationCount));
    GetAnimator().SetTrigger("MeleeHitted");
}

void NPCController::RangeHitted(DamageType damageType, BodyPartType bodyPartType) {
    constexpr int HeadshotStunProbability = 70, HeadHittedAnimationCount = 3;
    if (!presenter || bodyPartType != BodyPartType::Head || damageType != DamageType::Bullet) return;
    Random& random = around.movement.world.GetRandom();
    if (GetAnimator().State().tag == "Hitted" || random.Range(0, 100) >= HeadshotStunProbability) return;
    GetAnimator().SetInt("HeadHittedType", random.Range(0, HeadHittedAnimationCount));
    GetAnimator().SetTrigger("HeadHitted");
}

}  // namespace Vontra::Zan::Mission::NPC
