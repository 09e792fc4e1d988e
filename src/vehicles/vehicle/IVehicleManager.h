#pragma once

#include <limits>
#include <memory>
#include <optional>
#include <vector>

#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "engine/math/Bounds.h"
#include "engine/math/Quat.h"

namespace Vontra::Zan::Mission::Vehicle {

struct VehicleStatus;

struct VehiclePose {
    Vec3 position;
    Quat rotation;
};

/// A manager that knows where its things are.
class ICheckDistance {
public:
    virtual ~ICheckDistance() = default;
    /// m; nothing when it doesn't hold that one.
    virtual std::optional<float> GetDistance(int id, Vec3 pos) const = 0;
};

/// An owner of vehicles. Each vehicle has exactly one: road traffic, the smart cars, the special vehicles, the police
/// helicopters, or the player's mode that drives it. Its state goes from one to the next: `traffic->AddVehicleControl(
/// smartCars->RemoveVehicleControl(id))`. Whoever takes it and drops it removes the vehicle from the world.
class IVehicleManager : public virtual ICheckDistance,
                        public virtual ICollisionEnterManager,
                        public virtual IHitReceiverManager,
                        public virtual IExplodableManager,
                        public virtual IMeleeHitReceiverManager,
                        public virtual IDynamicObjectHolder,
                        public virtual IVoidZoneReactable {
public:
    /// Null when the vehicle has another owner.
    virtual std::unique_ptr<VehicleStatus> RemoveVehicleControl(int id) = 0;
    virtual void AddVehicleControl(std::unique_ptr<VehicleStatus> status) = 0;
    /// Whether it may vanish where nobody is.
    virtual void SetCarRemovableInactiveSector(int id, bool removableInactiveSector) = 0;
    /// Takes away what stands or drives in that box, and is neither the player's nor needed by anybody.
    virtual void RemoveStrangers(const Bounds& box, const Matrix& boxToWorld) = 0;
    /// Ids of all who sit in it, the dead too, by seat. None when it has another owner.
    virtual std::vector<int> GetNPCInVehicle(int id) const = 0;
    /// Nothing when it has another owner.
    virtual std::optional<VehiclePose> GetVehiclePositionAndRotation(int id) const = 0;
    virtual bool IsPlayerCanGetInVehicle(int id) const = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
