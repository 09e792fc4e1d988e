#include "vehicles/owner/Occupants.h"

#include <algorithm>

#include "combat/shoot/ShootUtils.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/PersonModel.h"
#include "npc/presenters/TransportNPCPresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

void Occupants::Seat(VehicleContainer& vehicle, const Template& presenterPrefab) const {
    const auto& people = vehicle.Status->NpcStatus;
    vehicle.NPCSits.assign(people.size(), {});
    for (size_t i = 0; i < std::min(vehicle.Presenter->GetSeats().size(), people.size()); ++i) {
        if (!people[i]) continue;
        Object* model = nullptr;
        NPC::TransportNPCPresenter* presenter = nullptr;
        RunLogged("somebody in a vehicle can't be shown", [&] {
            const Transform& place = vehicle.Presenter->GetSeats()[i].sitPosition->Pose();
            model = &NPC::TakeModel(*poolManager, *people[i], people[i]->Info->modelPrefab, place.Position(),
                                    place.Rotation());
            presenter = poolManager->GetFromPool<NPC::TransportNPCPresenter>(presenterPrefab);
            Seat(vehicle, i, *model, *presenter);
            vehicle.NPCSits[i] = {static_cast<SitPosition>(i), presenter};
        });
        if (vehicle.NPCSits[i].Presenter) continue;
        poolManager->ReturnToPool(model);
        poolManager->ReturnToPool(presenter);
    }
}
void Occupants::Seat(const VehicleContainer& vehicle, size_t seat, Object& model,
                     NPC::TransportNPCPresenter& presenter) {
    const VehicleInfo& info = *vehicle.Status->Info;
    const NPCStatus& npc = *vehicle.Status->NpcStatus[seat];
    Object& root = vehicle.Presenter->GetRootGameObject();
    vehicle.Presenter->GetSeats()[seat].ToggleDamageCollider(true);
    presenter.Owner().SetParent(&root);
    presenter.Setup(model, npc.Info->animatorAvatar, npc.NPCID);
    const AnimatorController& pose = info.GetInCarNPCAnimator(npc.Info->GetName());
    if (pose) presenter.GetAnimator().SetController(pose);
    presenter.GetAnimator().SetFloat("isDriver", seat == 0 ? 1 : 0);
    if (info.hidePlayerModelInVehicle) presenter.SetSeen(false);
    if (npc.IsDead) presenter.SetDeadStateInstant();
    if (seat == 0) vehicle.Presenter->SetLampsOn(true);
}

void Occupants::Release(VehicleContainer& vehicle) const {
    for (const SitNPC& sitting : std::exchange(vehicle.NPCSits, {})) {
        INPCPresenter* const presenter = sitting.Presenter.Get();
        if (!presenter) continue;
        Object& model = presenter->GetModel();
        Object& place = presenter->GetTransform();
        presenter->DeInit();
        poolManager->ReturnToPool(&model);
        poolManager->ReturnToPool(&place);
    }
}

void Occupants::ShowFrom(const VehicleContainer& vehicle, float distance) {
    constexpr float Appears = 70, Disappears = 80;  // m
    if (vehicle.Status->Info->hidePlayerModelInVehicle) return;
    for (size_t i = 0; i < vehicle.NPCSits.size(); ++i) {
        INPCPresenter* const presenter = vehicle.NPCSits[i].Presenter.Get();
        if (!presenter) continue;
        const bool isSeen = presenter->GetModel().IsActive();
        const bool isNear = distance < (isSeen ? Disappears : Appears);
        const bool isHidden = !isNear && vehicle.Presenter->GetSeats()[i].GetCurrentDoorState() == DoorState::CLOSE;
        if (isSeen == isHidden) dynamic_cast<NPC::TransportNPCPresenter&>(*presenter).SetSeen(!isHidden);
    }
}

std::optional<Occupants::Struck> Occupants::Find(const VehicleContainer& vehicle, Vec3 hitPos, Vec3 hitDir) {
    std::optional<size_t> nearest;
    float least = 0;
    for (size_t i = 0; i < vehicle.NPCSits.size(); ++i) {
        const INPCPresenter* const presenter = vehicle.NPCSits[i].Presenter.Get();
        const auto& npc = vehicle.Status->NpcStatus[i];
        if (!presenter || !npc || npc->IsDead) continue;
        const float distance = Distance(presenter->GetTransform().Pose().Position(), hitPos);
        if (nearest && distance >= least) continue;
        nearest = i;
        least = distance;
    }
    if (!nearest) return {};
    const VehicleSit& seat = vehicle.Presenter->GetSeats()[*nearest];
    const auto place = PlayerShoot::ShootUtils::CheckBodyAtPositionHitted(
        hitPos, hitDir, seat.damageCheckSitPosition->Pose(), seat.damageCheckCylinderRadius,
        seat.damageCheckCylinderHeight);
    return place ? std::optional(Struck{*nearest, *place}) : std::nullopt;
}

bool Occupants::HasPoliceman(const VehicleStatus& status) {
    return std::ranges::any_of(status.NpcStatus,
                               [](const auto& npc) { return npc && npc->Info->fraction == FractionType::Police; });
}

}  // namespace Vontra::Zan::Mission::Vehicle
