#pragma once

#include <vector>

#include "combat/universaldialing/ICollisionEnter.h"
#include "core/pool/IInitable.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/objects/Template.h"
#include "vehicles/vehicle/VehiclePalette.h"

namespace engine {
class Body;
class Collider;
}  // namespace engine

namespace Vontra::Zan::Mission::Vehicle {

class BeaconLights;
class Turret;
class VehicleSit;

/// Shows a vehicle while someone owns it. It is lent by a pool.
class IVehiclePresenter : public virtual IInitable, public virtual IWithID, public virtual ICollisionEnter {
public:
    /// Everything as on a new vehicle: doors closed, guns ahead, lights off. Restore its state after that.
    virtual void Setup(const Template& model, const VehiclePalette& vehiclePalette, float mass,
                       int id) = 0;
    virtual void SetPosition(Vec3 position) = 0;
    virtual void SetRotation(Quat rotation) = 0;
    virtual Vec3 GetPosition() const = 0;
    virtual Quat GetRotation() const = 0;
    /// The driver's first, then that of the passenger beside him, if there is one.
    virtual std::vector<VehicleSit>& GetSeats() const = 0;
    virtual Object& GetRootGameObject() const = 0;
    virtual Object* GetDamageParticlePoint() const = 0;
    /// Whether hard impacts there throw out who sits in it.
    virtual bool IsDropRagdollCollider(const Collider& collider) const = 0;
    virtual const std::vector<Ref<Collider>>& GetAllColliders() const = 0;
    virtual const std::vector<Ref<Turret>>& GetMainGuns() const = 0;
    virtual const std::vector<Ref<Turret>>& GetSecondGuns() const = 0;
    virtual void MainGunsAimProcess(Vec3 aimPosition, float delta) = 0;
    virtual void SecondGunsAimProcess(Vec3 aimPosition, float delta) = 0;
    /// The muzzles of all guns, each once.
    virtual std::vector<Object*> GetMainGunsFireTransforms() const = 0;
    virtual std::vector<Object*> GetSecondGunsFireTransforms() const = 0;
    /// Null on most models.
    virtual BeaconLights* GetVehicleBeaconLights() const = 0;
    /// By night: head and tail lamps, which nobody leaves on when he goes.
    virtual void SetLampsOn(bool value) = 0;
};

class IRigidBody {
public:
    virtual ~IRigidBody() = default;
    virtual Body& GetRigidBody() const = 0;
};

class IPhysicsVehiclePresenter : public virtual IVehiclePresenter, public virtual IRigidBody {};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
