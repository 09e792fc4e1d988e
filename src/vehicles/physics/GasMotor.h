#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/math/Curve.h"
#include "engine/objects/Component.h"
#include "vehicles/physics/DriveForce.h"

namespace Vontra::Zan::Mission::Vehicle {

class CarVehicleParent;
class GearboxTransmission;

struct GasMotorPreset {
    bool FIELD(ignition);
    float FIELD(power, 1);                                                ///< torque at full throttle
    Curve FIELD(inputCurve, Curve::EaseInOut(0, 0, 1, 1));                ///< answer to the throttle
    Curve FIELD(torqueCurve, Curve::EaseInOut(0, 0, 8, 1), "1000 rpm");   ///< 0 at the start: it never moves off
    float FIELD(inertia, 0, nullptr, {0, 1});                             ///< share of a change that it puts off each step
    bool FIELD(canReverse);
    float FIELD(driveDividePower, 3);  ///< how much each of several outputs loses
};

class GasMotor final : public Component, public GasMotorPreset {
    DECLARE_COMPONENT()
public:
    Ref<CarVehicleParent> vp;
    Ref<GearboxTransmission> transmission;  ///< may be none
    DriveForce targetDrive;
    std::vector<DriveForce*> outputDrives;  ///< of the same vehicle

    float actualAccel = 0;  ///< the throttle of this step
    float actualInput = 0;  ///< that after its curve
    float maxRPM = 0;       ///< thousands
    bool shifting = false;

    void FixedUpdateProcess();
    /// For its sound, once a frame: 0 to about 1.
    float GetTargetPitch();
    void ResetParameters();
    void GetMaxRPM();

private:
    void Idle();

    float airPitch = 0, pitchFactor = 0;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
