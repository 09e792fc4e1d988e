#pragma once

#include "engine/math/Curve.h"
#include "vehicles/physics/CarVehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

/// A plane: rolls on its wheels, and flies once it is fast enough.
class AircraftVehicleParent final : public CarVehicleParent {
    COMPONENT()
public:
    struct Inputs {
        float XInput = 0;  ///< banks
        float YInput = 0;  ///< power
        float ZInput = 0;  ///< nose down
    };

    float FIELD(bladeRotationSpeed, 0, "degrees/s");  ///< for each m/s
    Curve FIELD(turbulenceCurve, {}, "degrees");      ///< of bank, over s; repeated
    float FIELD(takeoffSpeed, 7, "m/s");              ///< above its speed without power, or nobody can land it
    Vec3 FIELD(groundCheckPos, {}, "m");
    float FIELD(groundCheckDistance, 5, "m");

    float EngineForce = 0;    ///< m/s ahead
    float forwardSpeed = 20;  ///< m/s
    Vec3 eulerAngles;         ///< degrees: pitch, heading, bank
    bool isOnGround = false;
    std::vector<Ref<Object>> Blades, leftAilerons, rightAilerons;

    void SetupVehicle(Body* rigidBody) override;
    void SetInput(const Inputs& value);
    /// km/h
    void SetMoveValues(float maxSpeed) { forwardSpeed = maxSpeed / 3.6f; }
    void FixedUpdateProcess() override;
    float GetMaxForce() const { return forwardSpeed; }
    bool IsOnGround() const { return isOnGround; }
    void SetEulerAngles(Vec3 value) { eulerAngles = value; }

private:
    void UpdateBlades();
    void UpdateVisualAilerons();
    void CheckOnGround();
    bool IsRolling();
    void RemoveWheels();
    void MoveProcess();
    void TurnProcess();

    Inputs inputForMove;
    float xVel = 1, zVel = 1;  // degrees/s, while it levels itself
    float bladeRotation = 0;
    Vec3 oldPos;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
