#include "vehicles/car/BoardingPlayerActor.h"

#include "engine/math/Scalar.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

BoardingPlayerActor::BoardingPlayerActor() = default;

void BoardingPlayerActor::Hold(std::unique_ptr<VehicleStatus> status, IComplexCarPresenter& presenter) {
    held.Status = std::move(status);
    held.Presenter = &presenter;
    car = &presenter;
    carExitObstacleChecker.SetCarParams(presenter, held.Status->Info->vehicleDimensions);
    UseDoor(0);
    ShowDamage();
}

std::unique_ptr<VehicleStatus> BoardingPlayerActor::LetGo() {
    EndMode();
    CarriedPlayer::Release(Player());
    CarriedPlayer::ToggleAccessories(Player(), *held.Status->Info, true);
    HideDamage();
    StopEngine();
    held.Status->SaveData(*car);
    occupants.Release(held);
    held.Presenter = {};
    poolManager->ReturnToPool(&std::exchange(car, {})->GetRootGameObject());
    return std::move(held.Status);
}

void BoardingPlayerActor::PutBeside() const {
    Object& body = Player().GetTransform();
    if (!body.IsUnder(car->GetRootGameObject())) return;
    body.Pose().SetPosition(IsUpright() && !IsDoorBlocked() ? Door().openPosition->Pose().Position()
                                                            : carExitObstacleChecker.GetFreeAroundExitPoint());
}
void BoardingPlayerActor::UseDoor(size_t value) {
    door = value;
    if (car->GetSeats().size() == 1 && Door().IsSaddle()) Door().PutStep(door == 1);
}
bool BoardingPlayerActor::IsDoorBlocked() const {
    return door == 0 ? carExitObstacleChecker.DriverExitBlocked() : carExitObstacleChecker.PassengerExitBlocked();
}

std::unique_ptr<VehicleStatus> BoardingPlayerActor::HandOn() {
    HideDamage();
    held.Presenter = {};
    car = {};
    return std::move(held.Status);
}

void BoardingPlayerActor::StopEngine() {
    soundManager->Stop(std::exchange(held.Status->EngineSoundID, ISoundManager::NoPlayback));
}

void BoardingPlayerActor::ShutDoors() {
    bool stoodOpen = false;
    for (VehicleSit& seat : car->GetSeats()) {
        stoodOpen |= seat.doorJoint && seat.GetCurrentAnimationProgress() > 0;
        seat.Close(true);
    }
    // Where it is: it may go back to its pool at once.
    if (stoodOpen) soundManager->Play("Car/Enter", car->GetPosition());
}

bool BoardingPlayerActor::IsUpright() const {
    constexpr float TeleportDotThreshold = 0.7f;
    return car->GetRootGameObject().Pose().Up().y >= TeleportDotThreshold;
}

void BoardingPlayerActor::ShowDamage() {
    VehicleUtils::ProcessDamageEffect(*held.Status, held.DamageVFXParameters, *vfxManager,
                                      car->GetDamageParticlePoint());
}
void BoardingPlayerActor::HideDamage() {
    if (held.DamageVFXParameters.EffectType == VisualEffectType::None) return;
    vfxManager->StopEffect(held.DamageVFXParameters);
    held.DamageVFXParameters.EffectType = VisualEffectType::None;
}

void BoardingPlayerActor::Hit(int ownerID, int, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                              BodyPartType) {
    if (!IsContainsID(ownerID)) return;
    if (damageType == DamageType::Bullet) {
        hitSparks.Set(hitPos, -hitDir);
        vfxManager->PlayEffect(hitSparks);
    }
    held.Status->CurrentHealth -= damage;
    if (held.Status->CurrentHealth > 0) return ShowDamage();
    PutBeside();
    std::unique_ptr<VehicleStatus> status = LetGo();
    ragdollPlayerActor->Play();
    destroyedVehiclesManager->DestroyVehicle(std::move(status));
    questManager->GetActionReceiver().VehicleWasDestroy(ownerID);
}

float BoardingPlayerActor::GetVehicleMaxHP() const {
    return held.Status ? static_cast<float>(held.Status->Info->defaultHealth) : 0;
}
void BoardingPlayerActor::RepairVehicle(float amount) {
    if (!held.Status) return;
    held.Status->CurrentHealth = Clamp(held.Status->CurrentHealth + amount, 0.0f, GetVehicleMaxHP());
    ShowDamage();
}
void BoardingPlayerActor::SetCarRemovableInactiveSector(int idCar, bool removable) {
    if (IsContainsID(idCar)) held.Status->RemovableInactiveSector = removable;
}
void BoardingPlayerActor::GetOutFromVehicle(bool instantly) {
    if (instantly && !IsStopped()) GiveUp();
}
bool BoardingPlayerActor::TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) {
    GiveUp();
    return defaultPlayerActor->TeleportPlayer(pos, rot, isForceTeleport);
}

}  // namespace Vontra::Zan::Mission::Vehicle
