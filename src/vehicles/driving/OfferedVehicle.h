#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/base/Action.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/car/IGoToCarPlayerActor.h"
#include "vehicles/special/ISpecialVehicleManager.h"
#include "vehicles/tank/ITankPlayerActor.h"

namespace Vontra::Zan::Mission::Player {

/// The vehicle beside which the player stands, and the way into it. Between two of them it is the one that he came to
/// last; once he leaves that, it is the other.
class OfferedVehicle {
public:
    bool IsUsable(int vehicleID) const;
    void Offer(int vehicleID) {
        Left(vehicleID);
        besideHim.push_back(vehicleID);
    }
    void Forget() { besideHim.clear(); }
    void Left(int vehicleID) { std::erase(besideHim, vehicleID); }
    /// Whether he who stands there can get in now. Forgets those that are gone or far away: no trigger tells of that.
    bool IsUsableFrom(Vec3 position);
    /// `endMode` is called if there is a mode that drives such a thing. `forceSit`: without the walk to it.
    void GetIn(bool forceSit, const Action<void()>& endMode) const;

private:
    bool IsInReach(int vehicleID, Vec3 position) const;

    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ITankPlayerActor> tankPlayerActor;
    Inject<IHelicopterPlayerActor> helicopterPlayerActor;
    Inject<IAircraftPlayerActor> aircraftPlayerActor;
    InjectAll<IVehicleManager> vehicleManagers;

    std::vector<int> besideHim;  // their ids
};

}  // namespace Vontra::Zan::Mission::Player
