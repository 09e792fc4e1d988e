#include "traffic/cars/TrafficCarOwner.h"

#include <algorithm>

#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "vehicles/vehicle/VehicleInfo.h"

namespace Vontra::Zan::Mission::TrafficManager {

using Vehicle::VehicleContainer;

ISmartCarManager* TrafficCarOwner::HandOver(int id) {
    const auto car = Find(id);
    if (!car || !IsMoving(*car)) return nullptr;
    smartCarManager->AddVehicleControl(RemoveVehicleControl(id));
    return &*smartCarManager;
}

void TrafficCarOwner::KeepSpeed(VehicleContainer& car) const {
    if (car.GetBody()) return;
    car.Status->LastVelocity = car.Presenter->GetRotation() * Vec3::Forward() * SpeedOf(car);
    car.Status->LastAngularVelocity = {};
}

Body* TrafficCarOwner::MakeMovable(VehicleContainer& car) {
    BecomePhysical(car);
    return car.GetBody();
}

bool TrafficCarOwner::MakePolicemanActive(int ID) {
    const auto car = Find(ID);
    const bool hasOfficer = car && !car->Status->IsDead && std::ranges::any_of(car->Status->NpcStatus, [](auto& npc) {
                                return npc && !npc->IsDead && npc->Info->fraction == FractionType::Police;
                            });
    return hasOfficer && HandOver(ID);
}

void TrafficCarOwner::Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
                          BodyPartType bodyPartType) {
    IHitReceiverManager* const next = HandOver(ownerID);
    if (next) return next->Hit(ownerID, otherID, damage, damageType, hitPos, hitDir, BodyPartType::Body);
    CarOwner::Hit(ownerID, otherID, damage, damageType, hitPos, hitDir, bodyPartType);
}

void TrafficCarOwner::CollisionEnter(int ownerID, int otherID, const Collision& collision) {
    const auto car = Find(ownerID);
    if (!car) return;
    CarOwner::CollisionEnter(ownerID, otherID, collision);
    if (!car->IsHeld()) return;
    constexpr float Leans = 0.3f, Light = 100;  // m/s, kg: nobody waits for what only leans on him, or for who walks by
    if (collision.relativeVelocity.Length() <= Leans) return;
    const bool isLight = collision.otherBody && collision.otherBody->Mass() < Light;
    if (!car->GetBody() || !isLight) OnBumped(*car);
    if (car->GetBody()) return;
    BecomePhysical(*car);
    // It was as hard as a wall until now: the other one goes on as before, and the crash comes with the next step.
    if (collision.otherBody && !collision.otherBody->IsKinematic()) {
        collision.otherBody->SetVelocity(collision.relativeVelocity + car->Status->LastVelocity);
        collision.otherBody->SetAngularVelocity({});
    }
}

void TrafficCarOwner::Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                              DamageType damageType, float force, ForceMode applyForceMode) {
    const auto car = Find(id);
    const bool survives = car && (IsInvulnerable(*car->Status) || car->Status->CurrentHealth > damage);
    if (IExplodableManager* const next = survives ? HandOver(id) : nullptr) {
        return next->Explode(id, initiatorID, closestPoint, explosionDirection, damage, damageType, force,
                             applyForceMode);
    }
    CarOwner::Explode(id, initiatorID, closestPoint, explosionDirection, damage, damageType, force, applyForceMode);
}

void TrafficCarOwner::Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) {
    if (IKickableManager* const next = HandOver(id)) return next->Kick(id, damage, force, kickPos, kickDir);
    CarOwner::Kick(id, damage, force, kickPos, kickDir);
}
Object* TrafficCarOwner::Drag(int id, Vec3 direction, float force) {
    constexpr float ShareOfParked = 0.5f;  // they stand with the brake on
    if (IRopeDraggableManager* const next = HandOver(id)) return next->Drag(id, direction, force);
    return CarOwner::Drag(id, direction, force * ShareOfParked);
}
void TrafficCarOwner::Grab(int id, Vec3 velocity) {
    if (ITelekinesisReactable* const next = HandOver(id)) return next->Grab(id, velocity);
    CarOwner::Grab(id, velocity);
}
void TrafficCarOwner::ApplyJumperForce(int id, Vec3 force) {
    if (IJumperReactableManager* const next = HandOver(id)) return next->ApplyJumperForce(id, force);
    CarOwner::ApplyJumperForce(id, force);
}
void TrafficCarOwner::AttachAerostat(int targetID, Vec3 worldAttachPoint) {
    const auto car = Find(targetID);
    if (!car || car->Status->AerostatController || car->Status->Info->ignoreAerostat) return;
    IAerostatAttacherManager* const next = car->Status->NpcStatus.empty() ? nullptr : HandOver(targetID);
    if (next) return next->AttachAerostat(targetID, worldAttachPoint);
    CarOwner::AttachAerostat(targetID, worldAttachPoint);
}

/// A driver goes on past a player who only stands in the way.
void TrafficCarOwner::IDInBattlefield(int objID, int bfID, bool, Vec3, float) {
    const std::vector<BattlefieldMemberInfo> members = battlefieldManager->GetBattlefieldMembers(bfID);
    const bool isPeaceful = members.size() == 1 && members[0].SourceType == BfSourceType::PlayerInDangerArea;
    if (!isPeaceful) HandOver(objID);
}

void TrafficCarOwner::OnDestroying(VehicleContainer& car, const Harm& harm) {
    CarOwner::OnDestroying(car, harm);
    const bool isPlayerKill = IsByPlayer(harm);
    factManager->SendEvent(TrafficManagerContainer{
        car.Status->VehicleID, isPlayerKill, isPlayerKill && IsPoliceCar(*car.Status), car.Status->Info->prototype});
}

}  // namespace Vontra::Zan::Mission::TrafficManager
