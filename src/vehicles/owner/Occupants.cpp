#include "vehicles/owner/Occupants.h"

#include <algorithm>

#include "combat/playershoot/ShootUtils.h"
#include "core/container/SceneContext.h"
#include "engine/animation/Animator.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/PersonModel.h"
#include "npc/presenters/TransportNPCPresenter.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

void Occupants::Seat(VehicleContainer& vehicle, const Template& presenterPrefab) const {
    const VehicleStatus& status = *vehicle.Status;
    const std::vector<VehicleSit>& seats = vehicle.Presenter->GetSeats();
    Object& root = vehicle.Presenter->GetRootGameObject();
    vehicle.NPCSits.assign(status.NpcStatus.size(), {});
    for (size_t i = 0; i < std::min(seats.size(), status.NpcStatus.size()); ++i) {
        if (!status.NpcStatus[i]) continue;
        const NPCStatus& npc = *status.NpcStatus[i];
        const Transform& place = seats[i].sitPosition->Pose();
        seats[i].ToggleDamageCollider(true);
        Object& model = NPC::TakeModel(*poolManager, npc, npc.Info->modelPrefab, place.Position(), place.Rotation());
        auto& presenter = *poolManager->GetFromPool<NPC::TransportNPCPresenter>(presenterPrefab);
        presenter.Owner().SetParent(&root);
        presenter.Setup(SceneContext::Instance(root.GetWorld()), model, npc.Info->animatorAvatar, npc.NPCID);
        const AnimatorController& pose = status.Info->GetInCarNPCAnimator(npc.Info->GetName());
        if (pose) presenter.GetAnimator().SetController(pose);
        presenter.GetAnimator().SetFloat("isDriver", i == 0 ? 1 : 0);
        if (status.Info->hidePlayerModelInVehicle) model.SetActive(false);
        if (npc.IsDead) presenter.SetDeadStateInstant();
        if (i == 0) vehicle.Presenter->SetLampsOn(true);
        vehicle.NPCSits[i] = {static_cast<SitPosition>(i), &presenter};
    }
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
