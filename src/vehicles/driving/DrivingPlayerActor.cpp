#include "vehicles/driving/DrivingPlayerActor.h"

#include "combat/camera/behaviour/CameraBehaviourNames.h"
#include "combat/shoot/ShootUtils.h"
#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/physics/Collision.h"
#include "player/actors/PlayerActorUtils.h"
#include "progression/buildings/city/IBuildingGarages.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/stats/StatTypes.h"
#include "services/timetracking/TrackingHelper.h"
#include "traffic/cars/ITrafficManager.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

DrivingPlayerActor::DrivingPlayerActor() = default;

void DrivingPlayerActor::Begin(std::unique_ptr<VehicleStatus> newStatus, IPhysicsVehiclePresenter& presenter) {
    status = std::move(newStatus);
    vehicle = &presenter;
    vehicle->SetLampsOn(true);
    root = &presenter.GetRootGameObject();
    info = status->Info;
    isPlayerDead = isInWater = false;
    hardStopStartTime = -1;
    lastPosition = root->Pose().Position();
    playerPresenter = &playerManager->GetCurrentPlayerPresenter();
    if (info->hidePlayerModelInVehicle) Player().ToggleActiveModel(false);
    OnSkills();
    Obey(InputType::Interact, On<&DrivingPlayerActor::OnInteract>(this));
    subscriptions.Listen<StatsRecalculateEvent>(*statsManager, On<&DrivingPlayerActor::OnSkills>(this));

    cameraManager->SetFollowTarget(root.Get(), false);
    ChooseCamera();
    VehicleUtils::SetupGuns(*playerShootManager, *inventoryManager, *databaseManager, View(), *vehicle, *info);
    View().Open();
    View().ToggleInteractButton(questManager->IsCanInteractWithVehicle(status->VehicleID));
    const Vec3 size = info->vehicleDimensions;
    playerShootManager->SetBoundVolume({{0, size.y / 2, 0}, size / 2});
    ShowDamage();
    BecomeCurrent();
}

void DrivingPlayerActor::TellOfGettingIn() {
    const int id = status->VehicleID;
    TrackGotVehicle(*gameplayTrackingManager, info->prototype);
    const bool isHis = vehicleDeliveryManager->IsOrderedVehicle(id) || buildingGarages->IsIDVehicleInGarage(id);
    factManager->SendEvent(GetInVehicleContainer{info->GetName(), id, !isHis, info->prototype});
    questManager->GetActionReceiver().PlayerGetInVehicleQuestAction(id, info->GetName());
}

void DrivingPlayerActor::OnSkills() {
    const float usual = static_cast<float>(info->defaultHealth);
    healthShare = (usual + statsManager->GetStatValue(StatTypes::CarHealth)) / usual;
    ReadSkills();
}
void DrivingPlayerActor::OnInteract(float value) {
    if (value == 1) GetOutFromVehicle(false);
}
void DrivingPlayerActor::ShowDamage() {
    VehicleUtils::ProcessDamageEffect(*status, damageEffect, *vfxManager, vehicle->GetDamageParticlePoint());
}

void DrivingPlayerActor::ProcessFixedUpdate() {
    if (!vehicle) return;
    constexpr float Abyss = -60;  // m: whoever has left the world doesn't come back
    Move();
    const Vec3 position = root->Pose().Position();
    if (position.y < Abyss) return DestroyVehicle();
    CountTheWay(Distance(std::exchange(lastPosition, position), position));
    VehicleUtils::SetAimGuns(*cameraManager, *vehicle, Time::Step);
    if (IsStoppedHard()) StopHard();
}
void DrivingPlayerActor::ToggleHardStopVehicle(bool state) { hardStopStartTime = state ? GetTime().Now() : -1; }
void DrivingPlayerActor::StopHard() {
    constexpr float HardStopPeriod = 0.5f;  // s
    const Vec3 velocity = OwnBody().Velocity();
    const float share = Clamp01(static_cast<float>(GetTime().Now() - hardStopStartTime) / HardStopPeriod);
    OwnBody().SetVelocity(Lerp(velocity, {0, velocity.y, 0}, share));
}

void DrivingPlayerActor::ProcessUpdate() {
    if (isPlayerDead && info->ragdollDelayAfterDeathInVehicle > 0) {
        deadTime += GetTime().Delta();
        if (deadTime > info->ragdollDelayAfterDeathInVehicle) return Leave(*ragdollPlayerActor);
    }
    if (!vehicle) return;
    MakeSounds(GetTime().Delta());
    CheckWater();
}
void DrivingPlayerActor::ChooseCamera() {
    const Vec3 size = info->vehicleDimensions;
    cameraManager->SetMode(isInWater ? CameraBehaviourNames::CarInWaterCameraName : CameraMode(), info->GetName());
    cameraManager->SetFollowTargetBounds({0, size.y / 2, 0}, size * 0.9f);
}
void DrivingPlayerActor::CheckWater() {
    const bool wasInWater = std::exchange(isInWater, waterManager->GetWaterInteraction(GetPlayerPosition()).IsDeep());
    if (isInWater != wasInWater) {
        ChooseCamera();
        WaterChanged();
    }
    if (!isInWater) return;
    if (!std::exchange(drownAchievementWasSent, true)) achievementManager->SendEvent(DrownAchievement(), 1);
    playerManager->Hit(playerManager->GetPlayerID(), -1, underWaterDPS * GetTime().Delta(), DamageType::Water, {}, {},
                       BodyPartType::Body);
}

// Ways out.

void DrivingPlayerActor::GetOutFromVehicle(bool instantly) {
    if (IsStopped() || (isPlayerDead && !instantly)) return;
    Leave(isPlayerDead ? static_cast<IPlayerActor&>(*ragdollPlayerActor) : *defaultPlayerActor);
}
void DrivingPlayerActor::Leave(IPlayerActor& next) {
    const Vec3 place = root->Pose().Position();
    StepOut(vehicle ? ExitPlace() : BesideWreck());
    next.Play();
    questManager->GetActionReceiver().PlayerGetOutVehicleQuestAction(place);
}
/// Within it there is no room for a body that falls.
Vec3 DrivingPlayerActor::BesideWreck() const {
    constexpr float Room = 0.6f;  // m
    const Vec3 side = root->Pose().Right().Flat().Normalized();
    return root->Pose().Position() - side * (info->vehicleDimensions.x / 2 + Room) + Vec3::Up() * Room;
}
void DrivingPlayerActor::StepOut(Vec3 place) {
    CarriedPlayer::Release(Player());
    Player().GetTransform().Pose().SetPosition(place);
    CarriedPlayer::ToggleAccessories(Player(), *info, true);
    Stop();
    GiveBack();
}
void DrivingPlayerActor::GiveBack() {
    if (!status) return;
    status->SaveData(*vehicle);
    poolManager->ReturnToPool(&std::exchange(vehicle, {})->GetRootGameObject());
    NextOwner().AddVehicleControl(std::move(status));
}
void DrivingPlayerActor::Stop() {
    if (!EndMode()) return;
    if (damageEffect.EffectType != VisualEffectType::None) vfxManager->StopEffect(damageEffect);
    damageEffect.EffectType = VisualEffectType::None;
    Player().ShowWeapon(true);
    if (info->hidePlayerModelInVehicle) Player().ToggleActiveModel(true);
    inventoryManager->UnequipVehicleWeapon();
    playerShootManager->ResetBoundVolume();
}

void DrivingPlayerActor::PlayerDie() {
    isPlayerDead = true;
    deadTime = 0;
    Player().GetAnimator().SetTrigger("Die");
}
void DrivingPlayerActor::PlayerHit(float, DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
    hitDisplay.Show(damageType, hitPos, hitDir);
}

// What happens to the vehicle, and through it to him.

bool DrivingPlayerActor::ProtectsHim(DamageType damageType) const {
    return damageType == DamageType::Simple || damageType == DamageType::Collision;
}

void DrivingPlayerActor::Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                             BodyPartType) {
    if (!IsContainsID(ownerID) || otherID == playerManager->GetPlayerID()) return;
    const VehicleSit& seat = DriverSeat();
    const Transform& place = seat.damageCheckSitPosition->Pose();
    const bool isOpen = info->prototype == VehiclePrototype::Bicycle;
    std::optional<Vec3> onBody;
    if (isOpen) {
        onBody = place.Position();
    } else if (!ProtectsHim(damageType)) {
        onBody = PlayerShoot::ShootUtils::CheckBodyAtPositionHitted(
            hitPos, hitDir, place, seat.damageCheckCylinderRadius, seat.damageCheckCylinderHeight);
    }
    const bool isLucky = info->DamagePlayerByProbability && random->Share() <= damageProbability;
    const bool hurtsHim = onBody && !isLucky;
    if (hurtsHim) {
        playerManager->Hit(playerManager->GetPlayerID(), otherID, damage, damageType, *onBody, hitDir,
                           BodyPartType::Body);
    }
    if ((hurtsHim && !isOpen) || !IsContainsID(ownerID)) return;
    if (damageType == DamageType::Bullet) {
        hitSparks.Set(hitPos, -hitDir);
        vfxManager->PlayEffect(hitSparks);
    }
    DamageVehicle(damage, true, otherID);
}
void DrivingPlayerActor::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType,
                                       Vec3 closestPoint, bool, Vec3) {
    Hit(targetID, zoneOwnerID, damage, damageType, closestPoint, Vec3::Up(), BodyPartType::Body);
}

bool DrivingPlayerActor::IsInvincible() const { return dontDieManager->IsGodMode() || info->invulnerable; }
void DrivingPlayerActor::DamageVehicle(float damage, bool canBeSaved, int initiatorID) {
    if (!status || IsInvincible()) return;
    if (damage >= GetVehicleHP() && canBeSaved) {
        const int id = status->VehicleID;  // by then he may drive another one
        const auto goOn = [this, damage, initiatorID, id] {
            if (IsContainsID(id)) DamageVehicle(damage, false, initiatorID);
        };
        const auto refuse = [this, id, goOn] {
            if (IsContainsID(id) && !questManager->TryToSavePlayer(goOn)) goOn();
        };
        if (dontDieManager->TrySavePlayer(refuse) || questManager->TryToSavePlayer(goOn)) return;
    }
    status->CurrentHealth -= damage / healthShare;
    ShowDamage();
    TellHealth(initiatorID);
    if (status && status->CurrentHealth <= 0) DestroyVehicle();
}

void DrivingPlayerActor::TellHealth(int initiatorID) const {
    questManager->GetActionReceiver().VehicleChangeHPAction(status->VehicleID, initiatorID, GetVehicleHP(),
                                                            GetVehicleMaxHP());
}

/// He dies in it.
void DrivingPlayerActor::DestroyVehicle() {
    Object& body = Player().GetTransform();
    body.SetParent(nullptr);
    status->SaveData(*vehicle);
    poolManager->ReturnToPool(&std::exchange(vehicle, {})->GetRootGameObject());
    const int id = status->VehicleID;
    Object* const wreck = destroyedVehiclesManager->DestroyVehicle(std::move(status));
    root = wreck ? wreck : &body;
    questManager->GetActionReceiver().VehicleWasDestroy(id);
    cameraManager->SetFollowTarget(root.Get(), false);
    body.SetParent(wreck);
    achievementManager->SendEvent(AchievementType::ExplodeInCar, 1);
    playerManager->CallDie();
    if (playerManager->IsAlive() && !IsStopped()) Leave(*ragdollPlayerActor);
}

void DrivingPlayerActor::CollisionEnter(int ownerID, int otherID, const Collision& collision) {
    constexpr float MinSpeedForCollisionDestruction = 2;  // m/s
    constexpr double CollisionCooldown = 2;               // s
    constexpr double OneCrash = 0.5;                      // s
    if (!IsContainsID(ownerID)) return;
    const double now = GetTime().Now();
    crashDisplay.Show(otherID, collision, now);
    if (now - lastPoliceCrash > CollisionCooldown && trafficManager->IsIDPoliceman(otherID)) {
        policeManager->PlayerCreateCriminal(Criminal::KnockCarOnCar, otherID, GetPlayerPosition());
        lastPoliceCrash = now;
    }
    Vec3 normal;
    for (const CollisionPoint& point : collision.points) normal += point.normal;
    const float speed =
        Min(Dot(collision.relativeVelocity, normal.Normalized()), VehicleUtils::SpeedLostToProp(collision, info->mass));
    const bool isThrown = CanBeThrownOut() && VehicleUtils::NeedDropToRagdoll(collision, *info, *vehicle);
    // Whoever falls, and whatever begins to roll, is touched anew in the next steps.
    const bool goesOn = otherID != -1 && otherID == lastCrash.other && now - lastCrash.time < OneCrash;
    if (speed > MinSpeedForCollisionDestruction && !goesOn) {
        lastCrash = {otherID, now};
        DamageVehicle(speed * DamagePerSpeed(), true, otherID);
    }
    if (isThrown && IsContainsID(ownerID) && !isPlayerDead) FlyOut(-collision.relativeVelocity);
}

void DrivingPlayerActor::Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                                 DamageType damageType, float force, ForceMode applyForceMode) {
    if (!IsContainsID(id)) return;
    if (info->prototype == VehiclePrototype::Moto || info->prototype == VehiclePrototype::Bicycle) {
        playerManager->Explode(playerManager->GetPlayerID(), initiatorID, closestPoint, explosionDirection, damage,
                               damageType, force, applyForceMode);
    }
    if (info->prototype != VehiclePrototype::Tank) DamageVehicle(damage, true, initiatorID);
    if (!vehicle || !IsContainsID(id)) return;
    OwnBody().AddForceAt(explosionDirection * (force * info->explosionForceMultiplier), closestPoint, applyForceMode);
}
void DrivingPlayerActor::ApplyJumperForce(int, Vec3 force) {
    if (vehicle && !IsStopped()) OwnBody().AddForce(force, ForceMode::VelocityChange);
}

Vec3 DrivingPlayerActor::GetNPCTargetOffset() const {
    if (!vehicle) return {};
    const VehicleSit& seat = DriverSeat();
    return seat.damageCheckSitPosition->Pose().Position() + Vec3::Up() * (seat.damageCheckCylinderHeight / 2) -
           Player().GetTransform().Pose().Position();
}
bool DrivingPlayerActor::IsCanShoot() const {
    return info && !isInWater && (info->mainGunAvailable || info->secondGunAvailable);
}
bool DrivingPlayerActor::TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) {
    if (!isForceTeleport || !Player::PlayerActorUtils::TeleportPlayerVehicle(vehicle.Get(), pos, rot)) return false;
    OwnBody().SetVelocity({});
    OwnBody().SetAngularVelocity({});
    return true;
}

float DrivingPlayerActor::GetVehicleMaxHP() const {
    return info ? static_cast<float>(info->defaultHealth) * healthShare : 0;
}
float DrivingPlayerActor::GetVehicleSpeed() const {
    constexpr float KmhPerMs = 3.6f;
    return vehicle ? Dot(OwnBody().Velocity(), OwnBody().Pose().Forward()) * KmhPerMs : 0;
}
void DrivingPlayerActor::RepairVehicle(float amount) {
    if (!status) return;
    status->CurrentHealth = Clamp(GetVehicleHP() + amount, 0.0f, GetVehicleMaxHP()) / healthShare;
    ShowDamage();
}
void DrivingPlayerActor::SetCarRemovableInactiveSector(int idCar, bool removable) {
    if (IsContainsID(idCar)) status->RemovableInactiveSector = removable;
}

}  // namespace Vontra::Zan::Mission::Vehicle
