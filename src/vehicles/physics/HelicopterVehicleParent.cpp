/*
 * Runs the engine up, then flies the body by forces while its pitch and roll are set directly.
 * Each step updates the engine and blades first, and stops there unless the engine is both on and
 * ready. Lift, turn, movement and tilt follow, all driven by inputForMove, which keeps its last
 * value until SetInput replaces it.
 */
#include "vehicles/physics/HelicopterVehicleParent.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(HelicopterVehicleParent)

namespace {

/// Level, of length 1.
Vec3 VectorXZ(Vec3 v) { return v.Flat().Normalized(); }
bool AreOpposed(float a, float b) { return (a < 0) != (b < 0); }

}  // namespace

void HelicopterVehicleParent::SetupVehicle(Body* rigidBody) {
    VehicleParent::SetupVehicle(rigidBody);
    EngineForce = liftForce = 0;
    engineOn = isEngineReady = false;
    tilt = {};
    inputForMove = {};
}

void HelicopterVehicleParent::UpdateMoveParameters(UpdateMoveValues values) {
    // A SpeedStat of 0.2 gives 1.2 * 15 = 18. Until the first call the multiplier is 0 and
    // MoveProcess pushes nothing.
    forwardSpeedMultiplier = (values.SpeedStat + 1) * ForwardMoveCoef;
}

void HelicopterVehicleParent::FixedUpdateProcess() {
    UpdateEngineForce();
    UpdateBlades();
    // Gravity returns in the very step that the engine is switched off, though the blades still
    // run down.
    VehicleBody->SetGravity(!isEngineReady);
    horizontalMove = {inputForMove.XInput, inputForMove.ZInput};
    if (!CanFly()) return;
    LiftProcess();
    TurnProcess();
    MoveProcess();
    TiltProcess();
}

void HelicopterVehicleParent::UpdateEngineForce() {
    if (!engineOn) {
        isEngineReady = false;
        EngineForce = Max(EngineForce - Time::Step, 0);
    } else if (isEngineReady) {
        // Lift moves this between 5 and 15 with the defaults, so the blades speed up in a climb
        // and slow down in a descent.
        EngineForce = StandartEngineForce + liftForce / MaxLiftForce * FloatingForce;
    } else if (EngineForce >= StandartEngineForce) {
        isEngineReady = true;
    } else {
        EngineForce += StartEngineSpeed * Time::Step;
    }
}

void HelicopterVehicleParent::UpdateBlades() {
    if (EngineForce == 0) return;
    const Quat turn = Quat::AngleAxis(bladeRotationSpeed * EngineForce * GetTime().Delta(), Vec3::Up());
    for (const auto* blades : {&BladesBig, &BladesSmall}) {
        for (const Ref<Object>& blade : *blades) {
            // Normalized because rounding errors would add up over many small turns.
            blade->Pose().SetLocalRotation((blade->Pose().LocalRotation() * turn).Normalized());
        }
    }
}

void HelicopterVehicleParent::LiftProcess() {
    const float wanted = inputForMove.YInput, change = GetTime().Delta() * LiftForceChangeSpeed;
    if (wanted == 0) {
        liftForce = Lerp(liftForce, 0, Clamp01(change));
    } else {
        // A reversed input starts from zero instead of first working off the old lift.
        if (AreOpposed(wanted, liftForce)) liftForce = 0;
        liftForce = Clamp(liftForce + wanted * change, -MaxLiftForce, MaxLiftForce);
    }
    // At the ceiling only upward lift is cut and the rise is halved each step, 8 to 4 to 2, so
    // descending still works.
    if (liftForce > 0 && VehicleBody->Pose().Position().y >= MaxHeightOfFly) {
        liftForce = 0;
        const float rising = VehicleBody->Velocity().y;
        if (rising > 0) VehicleBody->AddForce({0, -rising / 2, 0}, ForceMode::VelocityChange);
    }
    VehicleBody->AddForce({0, liftForce, 0}, ForceMode::Acceleration);
}

void HelicopterVehicleParent::TurnProcess() {
    const Transform& pose = VehicleBody->Pose();
    const float beside = pose.PointToLocal(inputForMove.CamPos).x;
    if (std::abs(beside) < Delta) return;
    float share = 1;
    if (std::abs(beside) < DeltaForStartSmooth) {
        const float ahead = Dot(VectorXZ(inputForMove.CamPos - pose.Position()), pose.Forward());
        // Straight behind, ahead is -1 and the share falls to 0, which eases the tail into place
        // instead of swinging past it.
        if (ahead < 0) share = 1 - std::abs(ahead);
    }
    const float turn = (beside < 0 ? 1.0f : -1.0f) * share * TurnCoef * VehicleBody->Mass();
    VehicleBody->AddLocalTorque({0, turn, 0});
}

void HelicopterVehicleParent::MoveProcess() {
    const Transform& pose = VehicleBody->Pose();
    const float force = forwardSpeedMultiplier * VehicleBody->Mass();
    // The flattened axes keep a tilted helicopter from being driven up or down.
    VehicleBody->AddForce(VectorXZ(pose.Forward()) * (horizontalMove.y * force));
    VehicleBody->AddForce(VectorXZ(pose.Right()) * (horizontalMove.x * force));
}

void HelicopterVehicleParent::TiltProcess() {
    tilt.x = Lerp(tilt.x, horizontalMove.x * TurnTiltConst, Time::Step);
    tilt.y = Lerp(tilt.y, horizontalMove.y * ForwardTiltConst, Time::Step);
    Transform& pose = VehicleBody->Pose();
    // Yaw is read back so that the torque from TurnProcess survives, while pitch and roll are
    // overwritten.
    pose.SetLocalRotation(Quat::Euler(tilt.y, pose.LocalRotation().EulerAngles().y, -tilt.x));
}

}  // namespace Vontra::Zan::Mission::Vehicle
