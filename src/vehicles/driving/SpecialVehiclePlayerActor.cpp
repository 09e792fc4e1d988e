#include "vehicles/driving/SpecialVehiclePlayerActor.h"

#include "combat/stats/StatTypes.h"
#include "core/container/SceneContext.h"
#include "engine/math/Scalar.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

bool SpecialVehiclePlayerActor::TakeSeat(int vehicleId) {
    std::unique_ptr<VehicleStatus> taken = specialVehicleManager->RemoveVehicleControl(vehicleId);
    if (!taken) {
        defaultPlayerActor->Play();
        return false;
    }
    const VehicleInfo& record = *taken->Info;
    auto& shown = *poolManager->GetFromPool<IPhysicsVehiclePresenter>(presenter);
    shown.Setup(SceneContext::Instance(GetWorld()), record.model, taken->CurrentVehiclePalette, record.mass, vehicleId);
    taken->RestoreData(shown);
    getOutHelper = SimpleVehicleGetOutHelper(exitObstacleLayers);
    getOutHelper.Init(shown, record.vehicleDimensions);

    IPlayerPresenter& player = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    player.SetAnimatorController(record.inVehiclePlayerAnimator);
    player.ShowWeapon(false);
    CarriedPlayer::Carry(player, shown.GetRootGameObject());
    CarriedPlayer::Put(player, *shown.GetSeats()[0].sitPosition);
    CarriedPlayer::ToggleAccessories(player, record, false);
    Begin(std::move(taken), shown);
    return true;
}

float SpecialVehiclePlayerActor::SpeedLimit() const {
    const float share = Clamp01(statsManager->GetStatValue(StatTypes::CarSpeed));
    return info->MinSpeedLimit + share * (info->MaxSpeedLimit - info->MinSpeedLimit);
}

}  // namespace Vontra::Zan::Mission::Vehicle
