#include "vehicles/owner/VehicleOwner.h"

#include <algorithm>

#include "engine/objects/Guard.h"
#include "engine/physics/Collision.h"
#include "npc/NPCStatus.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/owner/ShowVehicle.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

Body* VehicleContainer::GetBody() const {
    auto* const physical = dynamic_cast<IRigidBody*>(Presenter.Get());
    return physical ? &physical->GetRigidBody() : nullptr;
}

VehicleOwner::VehicleOwner() = default;

std::shared_ptr<VehicleContainer> VehicleOwner::Find(int id) const {
    const auto found = std::ranges::find(managedVehicles, id, [](const auto& each) { return each->Status->VehicleID; });
    return found == managedVehicles.end() ? nullptr : *found;
}

int VehicleOwner::Create(const VehicleInfo& info, Vec3 position, Quat rotation,
                         const std::vector<std::string>& npcNames) {
    const int id = runtimeGeneratorID->GetUniqueID();
    std::unique_ptr<VehicleStatus> status = NewVehicle(info, id, *databaseManager, *random);
    if (!PresenterOf(*status)) return -1;
    status->LastWorldPosition = position;
    status->LastWorldRotation = rotation;
    SeatPeople(npcNames, *status, *databaseManager, *runtimeGeneratorID);
    AddVehicleControl(std::move(status));
    return IsContainsID(id) ? id : -1;
}

void VehicleOwner::AddVehicleControl(std::unique_ptr<VehicleStatus> status) {
    if (const Template prefab = PresenterOf(*status)) TakeAs(std::move(status), prefab);
}
VehicleContainer* VehicleOwner::TakeAs(std::unique_ptr<VehicleStatus> status, const Template& presenter) {
    StopSounds(*status);
    VehicleContainer& vehicle = *managedVehicles.emplace_back(MakeContainer());
    vehicle.Status = std::move(status);
    return Show(vehicle, presenter) ? &vehicle : nullptr;
}

std::unique_ptr<VehicleStatus> VehicleOwner::RemoveVehicleControl(int id) {
    const std::shared_ptr<VehicleContainer> vehicle = Find(id);
    if (!vehicle) return {};
    std::erase(managedVehicles, vehicle);
    OnGiven(*vehicle);
    Hide(*vehicle);
    StopSounds(*vehicle->Status);
    return std::move(vehicle->Status);
}

bool VehicleOwner::Show(VehicleContainer& vehicle, const Template& prefab) {
    vehicle.Presenter = ShowVehicle(*poolManager, prefab, *vehicle.Status);
    const bool isShown = vehicle.Presenter && Guard(*this, "Show", [&] {
                             if (occupantPresenter) occupants.Seat(vehicle, occupantPresenter);
                             HoldBalloon(vehicle);
                             ShowDamage(vehicle);
                             OnShown(vehicle);
                         });
    if (!isShown) Lose(vehicle);
    return isShown;
}
void VehicleOwner::Lose(VehicleContainer& vehicle) {
    const int id = vehicle.Status->VehicleID;
    const std::shared_ptr<VehicleContainer> kept = Find(id);
    BlowBallon(id);
    std::erase(managedVehicles, kept);
    if (vehicle.Presenter) TakeApart(vehicle);
    StopSounds(*vehicle.Status);
    questManager->GetActionReceiver().VehicleWasDestroy(id);
}

void VehicleOwner::Hide(VehicleContainer& vehicle) {
    vehicle.Status->SaveData(*vehicle.Presenter);
    TakeApart(vehicle);
}
void VehicleOwner::TakeApart(VehicleContainer& vehicle) {
    occupants.Release(vehicle);
    if (vehicle.DamageVFXParameters.EffectType != VisualEffectType::None) {
        vfxManager->StopEffect(vehicle.DamageVFXParameters);
        vehicle.DamageVFXParameters.EffectType = VisualEffectType::None;
    }
    poolManager->ReturnToPool(&std::exchange(vehicle.Presenter, {})->GetRootGameObject());
}

void VehicleOwner::StopSounds(VehicleStatus& status) {
    for (int* const sound : {&status.EngineSoundID, &status.SpecificProcessSoundID}) {
        soundManager->Stop(std::exchange(*sound, ISoundManager::NoPlayback));
    }
}

void VehicleOwner::OnStep() {
    constexpr float Abyss = -60;  // m: whoever has left the world doesn't come back
    stepping = managedVehicles;   // some may come and go meanwhile
    for (const std::shared_ptr<VehicleContainer>& vehicle : stepping) {
        if (vehicle->IsHeld()) ProcessVehicle(*vehicle);
        if (!vehicle->IsHeld()) continue;
        const Vec3 position = vehicle->Presenter->GetPosition();
        Occupants::ShowFrom(*vehicle, Distance(position, playerManager->GetPlayerPosition()));
        if (vehicle->Status->AerostatController) vehicle->Status->AerostatController->ProceedFixedUpdate();
        if (position.y < Abyss) Destroy(*vehicle, {Harm::Collision});
    }
    stepping.clear();
}

void VehicleOwner::SetCarRemovableInactiveSector(int id, bool removableInactiveSector) {
    if (const auto vehicle = Find(id)) vehicle->Status->RemovableInactiveSector = removableInactiveSector;
}
std::vector<int> VehicleOwner::GetNPCInVehicle(int id) const {
    std::vector<int> ids;
    const auto vehicle = Find(id);
    if (!vehicle) return ids;
    for (const auto& npc : vehicle->Status->NpcStatus) {
        if (npc) ids.push_back(npc->NPCID);
    }
    return ids;
}
std::optional<VehiclePose> VehicleOwner::GetVehiclePositionAndRotation(int id) const {
    const auto vehicle = Find(id);
    if (!vehicle) return {};
    return VehiclePose{vehicle->Presenter->GetPosition(), vehicle->Presenter->GetRotation()};
}
std::optional<float> VehicleOwner::GetDistance(int id, Vec3 pos) const {
    const auto vehicle = Find(id);
    if (!vehicle) return {};
    return Distance(vehicle->Presenter->GetPosition(), pos);
}
bool VehicleOwner::IsPlayerCanGetInVehicle(int id) const {
    const auto vehicle = Find(id);
    return vehicle && questManager->IsCanInteractWithVehicle(id) &&
           VehicleUtils::PossibleGetInInteract(*vehicle->Presenter, playerManager->GetCurrentPlayerPresenter(),
                                               *vehicle->Status);
}

// What happens to them.

void VehicleOwner::ShowDamage(VehicleContainer& vehicle) {
    VehicleUtils::ProcessDamageEffect(*vehicle.Status, vehicle.DamageVFXParameters, *vfxManager,
                                      vehicle.Presenter->GetDamageParticlePoint());
}

bool VehicleOwner::IsByPlayer(const Harm& harm) const {
    return harm.initiatorID == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(harm.initiatorID, false);
}
void VehicleOwner::Accuse(Criminal act, int id) {
    policeManager->PlayerCreateCriminal(act, id, playerManager->GetPlayerPosition());
}

void VehicleOwner::Damage(VehicleContainer& vehicle, const Harm& harm) {
    VehicleStatus& status = *vehicle.Status;
    if (harm.hurtsVehicle && harm.damage > 0 && !IsInvulnerable(status)) {
        status.CurrentHealth -= harm.damage;
        ShowDamage(vehicle);
    }
    if (status.CurrentHealth <= 0 && !status.IsDead && CanEndBy(harm)) return Destroy(vehicle, harm);
    if (harm.cause == Harm::Hit && harm.damage > 0 && IsByPlayer(harm)) {
        Accuse(Criminal::RangeHitCar, status.VehicleID);
    }
}

void VehicleOwner::Destroy(VehicleContainer& vehicle, const Harm& harm) {
    const int id = vehicle.Status->VehicleID;
    if (IsByPlayer(harm)) {
        Accuse(Criminal::KillCar, id);
        expManager->AddExperience(ExperienceGainEventType::DestroyVehicle);
    }
    OnDestroying(vehicle, harm);
    std::unique_ptr<VehicleStatus> status = RemoveVehicleControl(id);
    if (!status) return;  // a quest that this has ended has taken it away
    statusEffectManager->RemoveAllTargetStatusEffects(id);
    questManager->GetActionReceiver().VehicleWasDestroy(id);
    destroyedVehiclesManager->DestroyVehicle(std::move(status));
}

void VehicleOwner::ShowHit(const std::string& effect, DamageType damageType, Vec3 hitPos, Vec3 hitDir) {
    if (damageType != DamageType::Bullet) return;
    hitVFXParams.EffectType = effect;
    hitVFXParams.Set(hitPos, -hitDir);
    vfxManager->PlayEffect(hitVFXParams);
}

void VehicleOwner::Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                       BodyPartType) {
    const auto vehicle = Find(ownerID);
    if (!vehicle) return;
    ShowHit(VisualEffectType::HitSparks, damageType, hitPos, hitDir);
    Damage(*vehicle, {Harm::Hit, otherID, damage});
}
void VehicleOwner::HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                            DamageType damageType) {
    Hit(ownerID, otherID, damage, damageType, hitPosition, hitDirection, BodyPartType::Body);
}
void VehicleOwner::HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                                 bool, Vec3) {
    Hit(targetID, zoneOwnerID, damage, damageType, closestPoint, Vec3::Up(), BodyPartType::Body);
}

void VehicleOwner::CollisionEnter(int ownerID, int otherID, const Collision& collision) {
    constexpr float Harmless = 2;  // m/s: it only stands on something, or is pushed
    const auto vehicle = Find(ownerID);
    if (!vehicle) return;
    const float damage = collision.impulse.Length() / vehicle->Status->Info->mass;
    if (damage > Harmless) Damage(*vehicle, {Harm::Collision, otherID, damage});
}

void VehicleOwner::Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                           DamageType, float force, ForceMode) {
    const auto vehicle = Find(id);
    if (!vehicle) return;
    Damage(*vehicle, {Harm::Explosion, initiatorID, damage});
    if (!vehicle->IsHeld()) return;
    Body* const body = MakeMovable(*vehicle);
    if (body) body->AddForceAt(explosionDirection * force, closestPoint, ForceMode::Impulse);
}

void VehicleOwner::Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) {
    const auto vehicle = Find(id);
    if (!vehicle) return;
    Hit(id, playerManager->GetPlayerID(), damage, DamageType::Blunt, kickPos, kickDir, BodyPartType::Body);
    if (!vehicle->IsHeld()) return;
    if (Body* const body = MakeMovable(*vehicle)) body->AddForceAt(kickDir * force, kickPos, ForceMode::Impulse);
}

Object* VehicleOwner::Drag(int id, Vec3 direction, float force) {
    const auto vehicle = Find(id);
    Body* const body = vehicle ? MakeMovable(*vehicle) : nullptr;
    if (!body) return nullptr;
    body->AddForce(direction * force, ForceMode::VelocityChange);
    return &vehicle->Presenter->GetRootGameObject();
}

void VehicleOwner::ClearAreaFromObject(int idObject, Vec3 worldPos, float radius, bool) {
    if (const auto vehicle = Find(idObject)) {
        VehicleUtils::ClearAreaFromVehicle(worldPos, radius, *vehicle->Status, *vehicle->Presenter, *this,
                                           *aerostatManager, *random);
    }
}

void VehicleOwner::RemoveStrangers(const Bounds& box, const Matrix& boxToWorld) {
    const Matrix toBox = boxToWorld.Inverse();
    for (const auto& vehicle : VehicleList(managedVehicles)) {
        if (!vehicle->IsHeld()) continue;
        const VehicleStatus& status = *vehicle->Status;
        if (!status.RemovableInactiveSector || playerManager->IsCarIDPlayer(status.VehicleID, true)) continue;
        const Vec3 place = vehicle->Presenter->GetPosition();
        const Bounds size{{}, status.Info->vehicleDimensions / 2};
        if (box.Overlaps(size.Moved(toBox * Matrix::From(place, vehicle->Presenter->GetRotation()))))
            ClearAreaFromObject(status.VehicleID, place, 0, false);
    }
}

// Balloons.

AerostatMover::Controller* VehicleOwner::ControllerOf(int id) const {
    const auto vehicle = Find(id);
    return vehicle ? &vehicle->Status->AerostatController : nullptr;
}
/// The one that it has brought along.
void VehicleOwner::HoldBalloon(VehicleContainer& vehicle) {
    const int id = vehicle.Status->VehicleID;
    AerostatController* const controller = vehicle.Status->AerostatController.get();
    if (!controller) return;
    Body* const body = vehicle.GetBody();
    if (!body) return BlowBallon(id);
    controller->Attach(*body, controller->GetAttachPoint().localPoint);
    aerostatManager->RegisterAerostat(id, *this);
}
void VehicleOwner::AttachAerostat(int targetID, Vec3 worldAttachPoint) {
    const auto vehicle = Find(targetID);
    if (!vehicle || vehicle->Status->AerostatController || vehicle->Status->Info->ignoreAerostat) return;
    Body* const body = MakeMovable(*vehicle);
    if (!body) return;
    Hang(targetID, *body, worldAttachPoint);
    questManager->GetActionReceiver().VehicleWasAttachAerostat(targetID);
    OnLifted(*vehicle);
}
void VehicleOwner::BlowBallon(int attachedObjectId) {
    const Controller* const controller = ControllerOf(attachedObjectId);
    if (!controller || !*controller) return;
    AerostatMover::BlowBallon(attachedObjectId);
    questManager->GetActionReceiver().VehicleWasDetachAerostat(attachedObjectId);
}

}  // namespace Vontra::Zan::Mission::Vehicle
