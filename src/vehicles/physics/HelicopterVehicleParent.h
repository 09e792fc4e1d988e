#pragma once

#include <vector>

#include "vehicles/physics/VehicleParent.h"

namespace Vontra::Zan::Mission::Vehicle {

/// Flies a helicopter. It hovers by itself; its body's damping is its only brake.
class HelicopterVehicleParent final : public VehicleParent {
    DECLARE_COMPONENT()
public:
    struct Inputs {
        float XInput = 0;  ///< to the side
        float YInput = 0;  ///< up and down
        float ZInput = 0;  ///< ahead
        Vec3 CamPos;       ///< a point that it turns its tail to
    };
    struct UpdateMoveValues {
        float SpeedStat = 0;
    };

    float FIELD(ForwardTiltConst, 20, "degrees");
    float FIELD(TurnTiltConst, 30, "degrees");
    float FIELD(StartEngineSpeed, 3, "1/s");
    float FIELD(ForwardMoveCoef, 15, "m/s²");
    float FIELD(TurnCoef, 300);
    float FIELD(MaxHeightOfFly, 65, "m");
    float FIELD(Delta, 0.1f, "m");                ///< beside its tail, that it doesn't care about
    float FIELD(DeltaForStartSmooth, 1, "m");
    float FIELD(StandartEngineForce, 10);
    float FIELD(FloatingForce, 5);
    float FIELD(MaxLiftForce, 20, "m/s²");
    float FIELD(LiftForceChangeSpeed, 20);
    float FIELD(bladeRotationSpeed, 0, "degrees/s");  ///< for each unit of engine force

    float EngineForce = 0;
    bool engineOn = false;  ///< written by the pilot
    std::vector<Ref<Object>> BladesBig, BladesSmall;
    Inputs inputForMove;

    void SetupVehicle(Body* rigidBody) override;
    void SetInput(const Inputs& value) { inputForMove = value; }
    void UpdateMoveParameters(UpdateMoveValues values);
    void FixedUpdateProcess();
    bool IsEngineReady() const { return isEngineReady; }
    bool CanFly() const { return isEngineReady && engineOn; }

private:
    void UpdateEngineForce();
    void UpdateBlades();
    void LiftProcess();
    void TurnProcess();
    void MoveProcess();
    void TiltProcess();

    float forwardSpeedMultiplier = 0, liftForce = 0;
    Vec2 tilt, horizontalMove;
    bool isEngineReady = false;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
