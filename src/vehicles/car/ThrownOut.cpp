#include "vehicles/car/ThrownOut.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "npc/NPCStatus.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"
#include "vehicles/vehicle/VehicleUtils.h"

namespace Vontra::Zan::Mission::Vehicle {

bool ThrownOut::IsAnybodyIn(const VehicleContainer& car) {
    return std::ranges::any_of(car.NPCSits, [](const SitNPC& each) { return each.Presenter != nullptr; });
}

void ThrownOut::Begin(VehicleContainer& car, size_t door) {
    for (size_t i = 0; i < car.NPCSits.size(); ++i) {
        if (!car.NPCSits[i].Presenter) continue;
        if (i != door) car.Presenter->GetSeats()[i].Open(true);
        if (car.Status->NpcStatus[i]->IsDead) continue;
        Animator& animator = car.NPCSits[i].Presenter->GetAnimator();
        animator.SetBool("mirror", i != 0);
        animator.SetTrigger(i == door ? "PulledOut" : "JumpOut");
    }
}

void ThrownOut::Move(const VehicleContainer& car, size_t door, float share) {
    for (size_t i = 0; i < car.NPCSits.size(); ++i) {
        if (!car.NPCSits[i].Presenter) continue;
        Transform& body = car.NPCSits[i].Presenter->GetTransform().Pose();
        const VehicleSit& seat = car.Presenter->GetSeats()[i];
        VehicleSit::PutOnWayIn(body, *seat.openPosition, *seat.sitPosition, 1 - share);
        if (i == door) body.SetPosition(PlaceOf(car, i, share));
    }
}
/// Out of the door, and past the player towards the tail.
Vec3 ThrownOut::PlaceOf(const VehicleContainer& car, size_t seat, float share) {
    constexpr float BehindDoor = 1;  // m
    const VehicleSit& sit = car.Presenter->GetSeats()[seat];
    const Vec3 inside = sit.sitPosition->Pose().Position(), outside = sit.openPosition->Pose().Position();
    const Vec3 end = outside - car.Presenter->GetRotation() * Vec3::Forward() * BehindDoor;
    return Lerp(Lerp(inside, outside, share), Lerp(outside, end, share), share);
}

void ThrownOut::End(VehicleContainer& car, size_t door, double now) const {
    Move(car, door, 1);
    LetOut(car, now, [&](size_t seat) { return seat == door; });
}
void ThrownOut::EndAtOnce(VehicleContainer& car, double now) const {
    constexpr float Above = 0.4f;  // m
    const Vec3 roof = car.Presenter->GetPosition() + Vec3::Up() * (car.Status->Info->vehicleDimensions.y + Above);
    for (const SitNPC& each : car.NPCSits) {
        if (each.Presenter) each.Presenter->GetTransform().Pose().SetPosition(roof);
    }
    LetOut(car, now, [](size_t) { return true; });
}

void ThrownOut::LetOut(VehicleContainer& car, double now, const Action<bool(size_t seat)>& falls) const {
    constexpr float Push = 120;  // N s
    const int player = playerManager->GetPlayerID();
    bool isReported = false;
    for (size_t i = 0; i < car.NPCSits.size(); ++i) {
        if (!car.NPCSits[i].Presenter) continue;
        const VehicleSit& seat = car.Presenter->GetSeats()[i];
        const Vec3 outwards = seat.openPosition->Pose().Position() - seat.sitPosition->Pose().Position();
        const std::shared_ptr<NPCStatus> npc = car.Status->NpcStatus[i];
        npc->AttackedByID(player);
        VehicleUtils::LetNPCOutOfVehicle(i, car.NPCSits, *car.Status, *car.Presenter, *npcManager, *poolManager);
        if (falls(i) || npc->IsDead) {
            npc->NPCDieTime = static_cast<float>(now);
            npcManager->DropNPCToRagdoll(npc->NPCID, outwards.Flat().Normalized() * Push);
        }
        if (npc->IsDead || std::exchange(isReported, true)) continue;
        policeManager->PlayerCreateCriminal(Criminal::EjectNPCFromVehicle, npc->NPCID, car.Presenter->GetPosition());
    }
    car.NPCSits.clear();
    car.Status->NpcStatus.clear();
}

}  // namespace Vontra::Zan::Mission::Vehicle
