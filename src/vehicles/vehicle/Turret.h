#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/physics/Body.h"
#include "vehicles/vehicle/TurretPosition.h"

namespace engine {
class HingeJoint;
}

namespace Vontra::Zan::Mission::Vehicle {

/// A gun on a vehicle: a tower that turns, a barrel that goes up and down, and muzzles.
class Turret : public Component {
public:
    Ref<Object> turretBase;  ///< ahead of it is straight ahead
    Ref<Object> turretTower;
    Ref<Object> turretBarrel;
    std::vector<Ref<Object>> firePositionTransforms;

    /// Null: it stands on nobody.
    virtual void SetupTurret(Body* body) = 0;
    /// Turns towards that point for `delta` seconds.
    virtual void AimProcess(Vec3 aimPosition, float delta) = 0;

    /// As it stands now is its start.
    void InitPositionsRotations() { initPosition = CurrentPosition(); }
    void ResetPositionsRotations();
    TurretPosition CurrentPosition() const;
    void SetCurrentPosition(const TurretPosition& value);

protected:
    bool IsWhole() const { return turretTower && turretBarrel; }
    /// Turns the barrel up or down.
    void AimBarrel(Vec3 pointSeenFromTower, float elevation, float depression, float degrees);

private:
    TurretPosition initPosition;
};

/// Looks ahead, always.
class SimpleTurret final : public Turret {
    DECLARE_COMPONENT()
    void SetupTurret(Body*) override {}
    void AimProcess(Vec3, float) override {}
};

/// Turns at a fixed speed.
class NonPhysicsTurret final : public Turret {
    DECLARE_COMPONENT()
public:
    float FIELD(turnRate, 30, "degrees/s");  ///< of the barrel
    float FIELD(turnTowerRate, 30, "degrees/s");
    float FIELD(elevation, 60, "degrees");
    float FIELD(depression, 5, "degrees");
    bool FIELD(limitTraverse);
    float FIELD(leftTraverse, 60, "degrees");
    float FIELD(rightTraverse, 60, "degrees");

    void SetupTurret(Body*) override {}
    void AimProcess(Vec3 aimPosition, float delta) override;
};

/// Its tower is a body on a hinge, turned by force.
class PhysicsTurret final : public Turret {
    DECLARE_COMPONENT()
public:
    Ref<Body> turretRigidBody;
    Ref<HingeJoint> turretJoint;
    float FIELD(turnRate, 30, "degrees/s");  ///< of the barrel
    float FIELD(elevation, 60, "degrees");
    float FIELD(depression, 5, "degrees");
    float FIELD(rotationTorque, 10);
    ForceMode FIELD(forceMode, ForceMode::Force);

    void SetupTurret(Body* body) override;
    void AimProcess(Vec3 aimPosition, float delta) override;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
