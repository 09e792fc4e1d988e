#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/base/Action.h"
#include "engine/objects/Object.h"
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
    void Offer(int vehicleID, Object* itsTransform) {
        Left(vehicleID);
        besideHim.push_back({vehicleID, itsTransform});
    }
    void Forget() { besideHim.clear(); }
    void Left(int vehicleID) {
        std::erase_if(besideHim, [&](const Beside& each) { return each.id == vehicleID; });
    }
    bool Is() const { return !besideHim.empty(); }
    bool IsUsable() const { return Is() && IsUsable(besideHim.back().id); }
    bool IsInReach(Vec3 position) const;
    /// `endMode` is called if there is a mode that drives such a thing. `forceSit`: without the walk to it.
    void GetIn(bool forceSit, const Action<void()>& endMode) const;

private:
    struct Beside {
        int id;
        Ref<Object> transform;
    };

    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ITankPlayerActor> tankPlayerActor;
    Inject<IHelicopterPlayerActor> helicopterPlayerActor;
    Inject<IAircraftPlayerActor> aircraftPlayerActor;
    InjectAll<IVehicleManager> vehicleManagers;

    std::vector<Beside> besideHim;
};

}  // namespace Vontra::Zan::Mission::Player
