#pragma once

#include <limits>

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;

struct VehicleAssistPreset {
    bool FIELD(basedOnWheelsGrounded);  ///< helps only while all wheels touch the ground
    float FIELD(driftSpinAssist);       ///< how firmly it is led into a drift
    float FIELD(driftSpinSpeed, 0, "radians/s");
    float FIELD(driftSpinExponent, 1);
    bool FIELD(autoSteerDrift);
    float FIELD(maxDriftAngle, 70, "degrees");
    Curve FIELD(driftSpinCurve, Curve::Linear({{0, 0}, {10, 1}}), "m/s");  ///< by its speed sideways
    float FIELD(driftPush);                                                 ///< speed that a drift doesn't cost
    bool FIELD(straightenAssist);
    float FIELD(downforce, 1);
    bool FIELD(invertDownforceInReverse);
    bool FIELD(applyDownforceInAir);
    Curve FIELD(downforceCurve, Curve::Linear({{0, 0}, {20, 1}}), "m/s");
    bool FIELD(autoRollOver);   ///< gets up when it lies on its side
    bool FIELD(steerRollOver);  ///< the same by the steering
    float FIELD(rollCheckDistance, 1, "m");
    float FIELD(rollOverForce, 1);
    float FIELD(rollSpeedThreshold, 0, "m/s");
    float FIELD(initialAngularDrag, 0.05f, "1/s");
    bool FIELD(angularDragOnJump);
    float FIELD(fallSpeedLimit, std::numeric_limits<float>::infinity(), "m/s");
    bool FIELD(applyFallLimitUpwards);
    bool FIELD(applyForceOnAir, true);
    float FIELD(airControlSpeedThreshold, 1, "m/s");
    float FIELD(forwardOnAirForce, 1);
    float FIELD(steerOnAirForce, 1);
    float FIELD(DefaultDrag, 0, "1/s");
    float FIELD(WaterDrag, 2, "1/s");
};

/// Makes a vehicle easier to drive than its wheels alone would.
class VehicleAssist final : public Component, public VehicleAssistPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    bool RolledOver = false;  ///< it lies there, and something is beside or above it

    void ResetParameters();
    void FixedUpdateProcess();
    bool IsUpsideDown() const;

private:
    void OnGround();
    void InAir();
    void ApplySpinAssist();
    float AutomaticSpin() const;
    void Straighten();
    void ApplyDriftPush();
    void ApplyDownforce();
    void RollOver();
    bool SomethingIsNear() const;
    void AirControl();
    void LimitFall();
    void ApplyEnvDrag();

    float groundedFactor = 0;
    float angDragTime = 0;  // steps
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
