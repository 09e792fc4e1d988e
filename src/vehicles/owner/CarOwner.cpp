#include "vehicles/owner/CarOwner.h"

#include "combat/statuseffects/StatusEffectStuff.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

/// Whatever is so much heavier would push a two-wheeler along before its bumper as long as it drives.
void ThrowAside(Body& body, const Collision& collision) {
    constexpr float Heavier = 3;                // times
    constexpr float Slowest = 1;                // m/s
    constexpr float Aside = 0.4f, Lift = 0.1f;  // of the other one's speed
    constexpr float Tilt = 0.2f;                // radians/m
    if (!collision.otherBody || collision.otherBody->Mass() < Heavier * body.Mass()) return;
    const Vec3 ahead = collision.relativeVelocity.Flat().Normalized();
    const float speed = Dot(collision.otherBody->Velocity(), ahead);
    if (speed < Slowest) return;
    Vec3 side = Cross(Vec3::Up(), ahead);
    if (Dot(body.Pose().Position() - collision.otherBody->Pose().Position(), side) < 0) side = -side;
    if (Dot(body.Velocity(), side) > Aside * speed / 2) return;  // another collider has told of that crash
    body.AddForce((side * Aside + Vec3::Up() * Lift) * speed, ForceMode::VelocityChange);
    body.AddTorque(Cross(Vec3::Up(), side) * (Tilt * speed), ForceMode::VelocityChange);
}

}  // namespace

const CarInfo& CarOwner::InfoOf(const VehicleStatus& status) { return dynamic_cast<const CarInfo&>(*status.Info); }
bool CarOwner::IsPoliceCar(const VehicleStatus& status) {
    return InfoOf(status).preferedBehaviourType == CarBehaviourType::PoliceCar;
}
bool CarOwner::IsInvulnerable(const VehicleStatus& status) const { return status.Info->invulnerable; }

void CarOwner::GetAlivePolicemansPositions(std::vector<Policeman>& positions) const {
    positions.clear();
    for (const auto& car : Vehicles()) {
        VehicleUtils::FillPolicemansPositionsFromVehicle(positions, *car->Presenter, *car->Status);
    }
}
bool CarOwner::IsIDPoliceman(int ID) const {
    const auto car = Find(ID);
    return car && Occupants::HasPoliceman(*car->Status);
}

void CarOwner::CollisionEnter(int ownerID, int otherID, const Collision& collision) {
    const auto car = Find(ownerID);
    if (!car) return;
    if (VehicleUtils::NeedDropToRagdoll(collision, *car->Status->Info, *car->Presenter)) {
        VehicleUtils::DropAllNPCToRagdollInVehicle(car->NPCSits, *car->Status, *car->Presenter, *npcManager,
                                                   *poolManager, GetTime().Now());
    }
    const VehiclePrototype kind = car->Status->Info->prototype;
    const bool isTwoWheeler = kind == VehiclePrototype::Moto || kind == VehiclePrototype::Bicycle;
    if (isTwoWheeler && car->GetBody()) ThrowAside(*car->GetBody(), collision);
    VehicleOwner::CollisionEnter(ownerID, otherID, collision);
}

void CarOwner::OnDestroying(VehicleContainer& vehicle, const Harm& harm) {
    const VehicleInfo& info = *vehicle.Status->Info;
    if (harm.cause != Harm::Collision && IsByPlayer(harm)) {
        const bool isCivil = info.kindred == Kindred::None;
        brawlScoreManager->OnBrawlAction({isCivil ? BrawlActionTypes::CivilCar : BrawlActionTypes::PoliceCar});
    }
    if (harm.cause != Harm::Hit || !info.lootInfo) return;
    pickupManager->DropLoot(info.lootInfo->GetDropLoot(*random), vehicle.Presenter->GetPosition(), {});
}

void CarOwner::UpdateStatusEffect(StatusEffectStuff& stuff) {
    if (const auto car = Find(stuff.TargetID)) flames.Show(stuff, car->Presenter->GetDamageParticlePoint());
}
void CarOwner::RemoveStatusEffect(StatusEffectStuff& stuff) { flames.PutOut(stuff); }

void CarOwner::Grab(int id, Vec3 velocity) {
    const auto car = Find(id);
    Body* const body = car ? MakeMovable(*car) : nullptr;
    if (!body) return;
    car->Status->IsTelekinesisActive = true;
    body->SetDetection(CollisionDetection::Continuous);
    body->SetVelocity(velocity);
    OnLifted(*car);
}
void CarOwner::GrabEnd(int id) {
    const auto car = Find(id);
    if (!car) return;
    car->Status->IsTelekinesisActive = false;
    if (Body* const body = car->GetBody()) body->SetDetection(CollisionDetection::Discrete);
}
Object* CarOwner::GetTransformForGrab(int id) {
    const auto car = Find(id);
    return car ? &car->Presenter->GetRootGameObject() : nullptr;
}
bool CarOwner::IsWielded(int id) const {
    const auto car = Find(id);
    return car && car->Status->IsTelekinesisActive;
}
void CarOwner::ApplyJumperForce(int id, Vec3 force) {
    const auto car = Find(id);
    Body* const body = car ? MakeMovable(*car) : nullptr;
    if (body) body->AddForce(force, ForceMode::VelocityChange);
}

}  // namespace Vontra::Zan::Mission::Vehicle
