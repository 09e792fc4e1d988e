#include "player/actors/PlayerActorUtils.h"

#include "engine/objects/Object.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/presenters/PlayerModelHelper.h"
#include "vehicles/vehicle/IVehiclePresenter.h"

namespace Vontra::Zan::Mission::Player {

bool PlayerActorUtils::TeleportPlayer(IPlayerPresenter* playerPresenter, Vec3 pos, Quat rot) {
    if (!playerPresenter) return false;
    Transform& pose = playerPresenter->GetTransform().Pose();
    pose.SetPosition(pos);
    pose.SetRotation(rot);
    return true;
}

bool PlayerActorUtils::TeleportPlayerVehicle(Vehicle::IVehiclePresenter* vehiclePresenter, Vec3 pos, Quat rot) {
    if (!vehiclePresenter) return false;
    vehiclePresenter->SetPosition(pos);
    vehiclePresenter->SetRotation(rot);
    return true;
}

void PlayerActorUtils::LieOnAir(const IPlayerPresenter& playerPresenter, bool lies) {
    Collider* const hips = playerPresenter.GetModelHelper().GetHipsOrientedCollider();
    if (!hips) return;
    hips->SetEnabled(lies);
    playerPresenter.GetMainCollider()->SetEnabled(!lies);
}

}  // namespace Vontra::Zan::Mission::Player
