#pragma once

#include "core/container/Inject.h"
#include "engine/base/Action.h"
#include "engine/objects/Object.h"
#include "traffic/specialvehicles/ISpecialVehicleManager.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/car/IGoToCarPlayerActor.h"
#include "vehicles/tank/ITankPlayerActor.h"

namespace Vontra::Zan::Mission::Player {

/// The vehicle beside which the player stands, and the way into it.
class OfferedVehicle {
public:
    bool IsUsable(int vehicleID) const;
    void Offer(int vehicleID, Object* itsTransform) {
        id = vehicleID;
        transform = itsTransform;
    }
    void Forget() { Offer(None, nullptr); }
    void Left(int vehicleID) {
        if (vehicleID == id) Forget();
    }
    bool Is() const { return id != None; }
    bool IsUsable() const { return Is() && IsUsable(id); }
    bool IsInReach(Vec3 position) const;
    /// `endMode` is called if there is a mode that drives such a thing. `forceSit`: without the walk to it.
    void GetIn(bool forceSit, const Action<void()>& endMode) const;

private:
    static constexpr int None = -1;

    Inject<ISpecialVehicleManager> specialVehicleManager;
    Inject<IGoToCarPlayerActor> goToCarPlayerActor;
    Inject<ITankPlayerActor> tankPlayerActor;
    Inject<IHelicopterPlayerActor> helicopterPlayerActor;
    Inject<IAircraftPlayerActor> aircraftPlayerActor;
    InjectAll<IVehicleManager> vehicleManagers;

    int id = None;
    Ref<Object> transform;
};

}  // namespace Vontra::Zan::Mission::Player
