#include "vehicles/driving/OfferedVehicle.h"

#include "vehicles/air/AircraftStatus.h"
#include "vehicles/air/HelicopterStatus.h"
#include "vehicles/tank/TankStatus.h"

namespace Vontra::Zan::Mission::Player {

bool OfferedVehicle::IsUsable(int vehicleID) const {
    for (const IVehicleManager& manager : vehicleManagers) {
        if (manager.IsContainsID(vehicleID)) return manager.IsPlayerCanGetInVehicle(vehicleID);
    }
    return false;
}

bool OfferedVehicle::IsInReach(int vehicleID, Vec3 position) const {
    constexpr float ActualDistanceForInteract = 20;  // m
    for (const IVehicleManager& manager : vehicleManagers) {
        if (const auto distance = manager.GetDistance(vehicleID, position))
            return *distance < ActualDistanceForInteract;
    }
    return false;
}

bool OfferedVehicle::IsUsableFrom(Vec3 position) {
    std::erase_if(besideHim, [&](int id) { return !IsInReach(id, position); });
    return !besideHim.empty() && IsUsable(besideHim.back());
}

void OfferedVehicle::GetIn(bool forceSit, const Action<void()>& endMode) const {
    const int id = besideHim.back();
    if (!specialVehicleManager->IsContainsID(id)) {
        endMode();
        return goToCarPlayerActor->Play(id, forceSit);
    }
    const Vehicle::VehicleStatus* const status = specialVehicleManager->GetSpecialVehicleStatus(id);
    const auto drive = [&](auto& actor) {
        endMode();
        actor.Play(id);
    };
    if (dynamic_cast<const Vehicle::TankStatus*>(status)) {
        drive(*tankPlayerActor);
    } else if (dynamic_cast<const Vehicle::HelicopterStatus*>(status)) {
        drive(*helicopterPlayerActor);
    } else if (dynamic_cast<const Vehicle::AircraftStatus*>(status)) {
        drive(*aircraftPlayerActor);
    }
}

}  // namespace Vontra::Zan::Mission::Player
