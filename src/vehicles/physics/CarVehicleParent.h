#pragma once

#include <optional>
#include <vector>

#include "engine/physics/Queries.h"
#include "vehicles/physics/VehicleParent.h"
#include "vehicles/physics/WheelPose.h"

namespace Vontra::Zan::Mission::Vehicle {

class GasMotor;
class GearboxTransmission;
class IFixedUpdateProcess;
class SteeringControl;
class Suspension;
class TracksVisualisator;
class VehicleAssist;
class VehicleBalance;
class Wheel;

struct CarVehicleParentPreset {
    Vec3 FIELD(centerOfMassOffset, {}, "m");
    // An acceleration moves light and heavy vehicles alike.
    ForceMode FIELD(AssistForceMode, ForceMode::Acceleration);
    ForceMode FIELD(WheelForceMode, ForceMode::Acceleration);
    ForceMode FIELD(SuspensionForceMode, ForceMode::Acceleration);
    ForceMode FIELD(BalanceForceMode, ForceMode::Acceleration);
};

/// Drives everything on wheels or tracks. Each physics step its owner sets the inputs and calls FixedUpdateProcess, or
/// UpdateProcessFake while the vehicle is moved by a script.
class CarVehicleParent : public VehicleParent, public CarVehicleParentPreset {
    DECLARE_COMPONENT()
public:
    Ref<VehicleAssist> VehicleAssistForUpdate;
    Ref<SteeringControl> SteeringControlForUpdate;
    Ref<GasMotor> EngineForUpdate;
    Ref<GearboxTransmission> GearboxTransmissionForUpdate;
    std::vector<Ref<Suspension>> SuspensionsForUpdate;
    std::vector<Ref<Wheel>> WheelsForUpdate;
    std::vector<Ref<IFixedUpdateProcess>> targetIFixUpdProcesses;
    Ref<TracksVisualisator> TracksVisualisatorForUpdate;  ///< may be none
    Ref<VehicleBalance> VehicleBalanceforUpdate;          ///< may be none

    // The driver's wishes, each from -1 to 1:
    float accelInput = 0, brakeInput = 0, steerInput = 0, ebrakeInput = 0;
    float pitchInput = 0, yawInput = 0, rollInput = 0;
    float pedalInput = 0;  ///< how he pedals

    // How it moves, refreshed each step:
    Vec3 localVelocity;    ///< m/s over the ground, seen from the vehicle
    Vec3 localAngularVel;  ///< radians/s
    Vec3 forwardDir, rightDir, upDir;
    float forwardDot = 0, rightDot = 0, upDot = 0;  ///< how far these axes point up
    float velMag = 0, sqrVelMag = 0;                ///< m/s
    bool reversing = false;
    int groundedWheels = 0;
    Vec3 wheelNormalAverage;
    Vec3 wheelContactsVelocity;  ///< m/s, of ground that moves

    /// The ground under it: forward is its normal, up goes ahead along it.
    struct GroundFrame {
        Vec3 right, up, forward;
        Vec3 ToLocal(Vec3 v) const { return {Dot(v, right), Dot(v, up), Dot(v, forward)}; }
        Vec3 ToWorld(Vec3 v) const { return right * v.x + up * v.y + forward * v.z; }
    } norm;

    /// Stops and forgets everything, and stands on that body from now on; null: on none.
    void SetupVehicle(Body* rigidBody) override;
    virtual void FixedUpdateProcess();
    /// `velMag` in m/s, `steering` from -1 to 1, `compression` of the springs from 0 to 1.
    void UpdateProcessFake(float velMag, float steering, float compression, float delta);

    std::vector<WheelPose> GetWheelPoses() const;
    /// At once. When they are fewer than its wheels, the others stand as the last of them.
    void SetWheelPoses(const std::vector<WheelPose>& poses);

    /// Below 0 it brakes, and then drives backwards. Near 0 a slow vehicle holds itself with the hand brake, as one
    /// does that parks.
    void SetAccel(float f, bool parking);
    void SetBrake(float f);
    void SetSteer(float f);
    void SetEbrake(float f);
    void SetPitch(float f);
    void SetYaw(float f);
    void SetRoll(float f);

    /// The nearest that is no part of this vehicle, and no trigger.
    std::optional<Queries::Hit> CastRay(const Ray& ray, float length, LayerMask mask) const;

    float GetTargetEnginePitch() const;
    int GetCurrentGear() const;
    /// How loud the tyres cry, 0 to 1.
    float GetWheelScreechAmount() const;

private:
    void ForgetState();
    void SetCenterOfMass(bool force);
    void UpdateParams();
    void GetGroundedWheels();
    void MoveWheels();
    void HoldOnSlope();

    Vec3 lastCenterOfMass;
    std::vector<Ray> waysToGround;  // of the wheels
    const Queries* queries = nullptr;
};

}  // namespace Vontra::Zan::Mission::Vehicle

namespace Vontra {
using namespace Zan::Mission::Vehicle;
}
