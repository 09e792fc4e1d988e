#include "vehicles/driving/SpecialVehiclePlayerActor.h"

#include "engine/math/Scalar.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "services/stats/StatTypes.h"
#include "vehicles/driving/CarriedPlayer.h"
#include "vehicles/owner/ShowVehicle.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

bool SpecialVehiclePlayerActor::TakeSeat(int vehicleId) {
    std::unique_ptr<VehicleStatus> taken = specialVehicleManager->RemoveVehicleControl(vehicleId);
    auto* const own =
        taken ? dynamic_cast<IPhysicsVehiclePresenter*>(ShowVehicle(*poolManager, presenter, *taken)) : nullptr;
    if (!own) {
        if (taken) specialVehicleManager->AddVehicleControl(std::move(taken));
        defaultPlayerActor->Play();
        return false;
    }
    IPhysicsVehiclePresenter& shown = *own;
    const VehicleInfo& record = *taken->Info;
    getOutHelper = SimpleVehicleGetOutHelper(exitObstacleLayers);
    getOutHelper.Init(shown, record.vehicleDimensions);

    IPlayerPresenter& player = playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
    player.SetAnimatorController(record.inVehiclePlayerAnimator);
    player.ShowWeapon(false);
    CarriedPlayer::Carry(player, shown.GetRootGameObject());
    CarriedPlayer::Put(player, *shown.GetSeats()[0].sitPosition);
    CarriedPlayer::ToggleAccessories(player, record, false);
    Begin(std::move(taken), shown);
    stick = {};
    Obey(InputType::HorizontalMove, On<&SpecialVehiclePlayerActor::OnSide>(this));
    Obey(InputType::VerticalMove, On<&SpecialVehiclePlayerActor::OnAhead>(this));
    return true;
}

std::optional<float> SpecialVehiclePlayerActor::IsHaveSpecificPlayerPower() const { return info->powerForPlayer; }

float SpecialVehiclePlayerActor::SpeedLimit() const {
    const float share = Clamp01(statsManager->GetStatValue(StatTypes::CarSpeed));
    return info->MinSpeedLimit + share * (info->MaxSpeedLimit - info->MinSpeedLimit);
}

}  // namespace Vontra::Zan::Mission::Vehicle
