#include "player/actors/PlayerActorUtils.h"

#include "engine/objects/Object.h"
#include "player/presenters/IPlayerPresenter.h"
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

}  // namespace Vontra::Zan::Mission::Player
