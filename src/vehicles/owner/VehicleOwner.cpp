#include "vehicles/owner/VehicleOwner.h"

#include <algorithm>

#include "core/container/SceneContext.h"
#include "engine/physics/Collision.h"
#include "npc/NPCStatus.h"
#include "vehicles/owner/NewVehicle.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

Body* BodyOf(IVehiclePresenter& presenter) {
    auto* const physical = dynamic_cast<IRigidBody*>(&presenter);
    return physical ? &physical->GetRigidBody() : nullptr;
}

}  // namespace

const VehicleOwner::VehicleContainer* VehicleOwner::Find(int id) const {
    const auto found = std::find_if(managedVehicles.begin(), managedVehicles.end(),
                                    [&](const VehicleContainer& each) { return each.Status->VehicleID == id; });
    return found == managedVehicles.end() ? nullptr : &*found;
}

int VehicleOwner::Create(const std::string& vehicleName, Vec3 position, Quat rotation) {
    const int id = runtimeGeneratorID->GetUniqueID();
    const auto& info = databaseManager->GetInfo<VehicleInfo>(vehicleName);
    std::unique_ptr<VehicleStatus> status = NewVehicle(info, id, *databaseManager, *random);
    if (!PresenterOf(*status)) return -1;
    status->LastWorldPosition = position;
    status->LastWorldRotation = rotation;
    AddVehicleControl(std::move(status));
    return id;
}

void VehicleOwner::AddVehicleControl(std::unique_ptr<VehicleStatus> status) {
    const Template prefab = PresenterOf(*status);
    if (!prefab) return;
    StopSounds(*status);
    const VehicleInfo& info = *status->Info;
    auto* const presenter = poolManager->GetFromPool<IVehiclePresenter>(prefab);
    presenter->Setup(SceneContext::Instance(GetWorld()), info.model, status->CurrentVehiclePalette, info.mass,
                     status->VehicleID);
    status->RestoreData(*presenter);
    VehicleContainer& vehicle = managedVehicles.emplace_back(VehicleContainer{std::move(status), presenter});
    ShowDamage(vehicle);
    OnTaken(vehicle);
}

std::unique_ptr<VehicleStatus> VehicleOwner::RemoveVehicleControl(int id) {
    VehicleContainer* const found = Find(id);
    if (!found) return {};
    VehicleContainer vehicle = std::move(*found);
    managedVehicles.erase(managedVehicles.begin() + (found - managedVehicles.data()));
    OnGiven(vehicle);
    vehicle.Status->SaveData(*vehicle.Presenter);
    StopSounds(*vehicle.Status);
    if (vehicle.DamageVFXParameters.EffectType != VisualEffectType::None) {
        vfxManager->StopEffect(vehicle.DamageVFXParameters);
    }
    poolManager->ReturnToPool(&vehicle.Presenter->GetRootGameObject());
    return std::move(vehicle.Status);
}

void VehicleOwner::StopSounds(VehicleStatus& status) {
    for (int* const sound : {&status.EngineSoundID, &status.SpecificProcessSoundID}) {
        soundManager->Stop(std::exchange(*sound, ISoundManager::NoPlayback));
    }
}

void VehicleOwner::OnStep() {
    for (size_t i = managedVehicles.size(); i-- > 0;) ProcessVehicle(managedVehicles[i]);
}

void VehicleOwner::SetCarRemovableInactiveSector(int id, bool removableInactiveSector) {
    if (VehicleContainer* const vehicle = Find(id)) vehicle->Status->RemovableInactiveSector = removableInactiveSector;
}
std::vector<int> VehicleOwner::GetNPCInVehicle(int id) const {
    std::vector<int> ids;
    const VehicleContainer* const vehicle = Find(id);
    if (!vehicle) return ids;
    for (const auto& npc : vehicle->Status->NpcStatus) {
        if (npc) ids.push_back(npc->NPCID);
    }
    return ids;
}
std::optional<VehiclePose> VehicleOwner::GetVehiclePositionAndRotation(int id) const {
    const VehicleContainer* const vehicle = Find(id);
    if (!vehicle) return {};
    return VehiclePose{vehicle->Presenter->GetPosition(), vehicle->Presenter->GetRotation()};
}
std::optional<float> VehicleOwner::GetDistance(int id, Vec3 pos) const {
    const VehicleContainer* const vehicle = Find(id);
    if (!vehicle) return {};
    return Distance(vehicle->Presenter->GetPosition(), pos);
}
bool VehicleOwner::IsPlayerCanGetInVehicle(int id) const {
    const VehicleContainer* const vehicle = Find(id);
    return vehicle && VehicleUtils::PossibleGetInInteract(*vehicle->Presenter,
                                                          playerManager->GetCurrentPlayerPresenter(), *vehicle->Status);
}

// What happens to them.

void VehicleOwner::ShowDamage(VehicleContainer& vehicle) {
    VehicleUtils::ProcessDamageEffect(*vehicle.Status, vehicle.DamageVFXParameters, *vfxManager,
                                      vehicle.Presenter->GetDamageParticlePoint());
}

void VehicleOwner::Damage(int id, float damage, int initiatorID) {
    VehicleContainer* const vehicle = Find(id);
    if (!vehicle || damage <= 0 || vehicle->Status->Info->invulnerable) return;
    vehicle->Status->CurrentHealth -= damage;
    ShowDamage(*vehicle);
    const bool isDestroyed = vehicle->Status->CurrentHealth <= 0;
    if (isDestroyed) destroyedVehiclesManager->DestroyVehicle(RemoveVehicleControl(id));
    if (initiatorID != playerManager->GetPlayerID() && !playerManager->IsCarIDPlayer(initiatorID, false)) return;
    const Criminal act = isDestroyed ? Criminal::KillCar : Criminal::RangeHitCar;
    policeManager->PlayerCreateCriminal(act, id, playerManager->GetPlayerPosition());
    if (isDestroyed) expManager->AddExperience(ExperienceGainEventType::DestroyVehicle);
}

void VehicleOwner::Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                       BodyPartType) {
    if (damageType == DamageType::Bullet && Find(ownerID)) {
        hitSparks.Set(hitPos, -hitDir);
        vfxManager->PlayEffect(hitSparks);
    }
    Damage(ownerID, damage, otherID);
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
    constexpr float harmless = 2;  // m/s: it only stands on something, or is pushed
    VehicleContainer* const vehicle = Find(ownerID);
    if (!vehicle) return;
    const Body* const body = BodyOf(*vehicle->Presenter);
    const float damage = collision.impulse.Length() / (body ? body->Mass() : 1);
    if (damage > harmless) Damage(ownerID, damage, otherID);
}

void VehicleOwner::Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                           DamageType, float force, ForceMode) {
    Damage(id, damage, initiatorID);
    VehicleContainer* const survivor = Find(id);
    Body* const body = survivor ? BodyOf(*survivor->Presenter) : nullptr;
    if (body) body->AddForceAt(explosionDirection * force, closestPoint, ForceMode::Impulse);
}

void VehicleOwner::Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) {
    Hit(id, playerManager->GetPlayerID(), damage, DamageType::Blunt, kickPos, kickDir, BodyPartType::Body);
    VehicleContainer* const survivor = Find(id);
    Body* const body = survivor ? BodyOf(*survivor->Presenter) : nullptr;
    if (body) body->AddForceAt(kickDir * force, kickPos, ForceMode::Impulse);
}

Object* VehicleOwner::Drag(int id, Vec3 direction, float force) {
    VehicleContainer* const vehicle = Find(id);
    Body* const body = vehicle ? BodyOf(*vehicle->Presenter) : nullptr;
    if (!body) return nullptr;
    body->AddForce(direction * force, ForceMode::VelocityChange);
    return &vehicle->Presenter->GetRootGameObject();
}

void VehicleOwner::ClearAreaFromObject(int idObject, Vec3 worldPos, float radius, bool) {
    if (VehicleContainer* const vehicle = Find(idObject)) {
        VehicleUtils::ClearAreaFromVehicle(worldPos, radius, *vehicle->Status, *vehicle->Presenter, *this,
                                           *aerostatManager, *random);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
