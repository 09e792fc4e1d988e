#pragma once

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/battlefield/IBattlefieldReact.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/owner/CarOwner.h"

namespace Vontra::Zan::Mission::TrafficManager {

/// How cars of the road traffic take what happens to them. Who drives along never reacts by himself: he goes over to
/// the smart cars, and it happens to him there. A parked car becomes a physical one and takes it.
class TrafficCarOwner : public Vehicle::CarOwner, public virtual ITrafficManager, public virtual IBattlefieldReact {
public:
    bool MakePolicemanActive(int ID) override;

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override;
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) override;
    Object* Drag(int id, Vec3 direction, float force) override;
    void Grab(int id, Vec3 velocity) override;
    void ApplyJumperForce(int id, Vec3 force) override;
    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override;
    void IDInBattlefield(int objID, int bfID, bool idIsMemberBf, Vec3 bfCenter, float bfRadius) override;

protected:
    /// It drives along its way, and doesn't park.
    virtual bool IsMoving(const Vehicle::VehicleContainer& car) const = 0;
    /// How fast it does that, in m/s.
    virtual float SpeedOf(const Vehicle::VehicleContainer& car) const = 0;
    /// One that has no body yet gets one.
    virtual void BecomePhysical(Vehicle::VehicleContainer& car) = 0;
    /// Something has run into it.
    virtual void OnBumped(Vehicle::VehicleContainer&) {}

    /// Gives it to the smart cars, as fast as it is. Null, and it stays, when nobody drives it or when it isn't here.
    ISmartCarManager* HandOver(int id);

    /// Whoever shows it next finds it as fast as it is.
    void KeepSpeed(Vehicle::VehicleContainer& car) const;

    void OnGiven(Vehicle::VehicleContainer& car) override { KeepSpeed(car); }
    Body* MakeMovable(Vehicle::VehicleContainer& car) override;
    void OnDestroying(Vehicle::VehicleContainer& car, const Harm& harm) override;

    Inject<ISmartCarManager> smartCarManager;
    Inject<IBattlefieldManager> battlefieldManager;
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
