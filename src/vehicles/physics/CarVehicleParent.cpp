/*
 * Runs one physics step of a wheeled or tracked vehicle by calling its parts in a fixed order.
 * Setters turn the driver's wishes into clamped inputs; UpdateParams then derives speeds, axes and
 * the ground frame that the parts read from here. Assist, steering, engine and gearbox go first,
 * then springs and wheels, and last the forces that hold or balance the body. What the wheels
 * learn of the ground is gathered at the start of the next step. SetupVehicle must come before any
 * of this, as it supplies the physics queries and the body.
 */
#include "vehicles/physics/CarVehicleParent.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "vehicles/physics/GasMotor.h"
#include "vehicles/physics/GearboxTransmission.h"
#include "vehicles/physics/IFixedUpdateProcess.h"
#include "vehicles/physics/SteeringControl.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/TracksVisualisator.h"
#include "vehicles/physics/VehicleAssist.h"
#include "vehicles/physics/VehicleBalance.h"
#include "vehicles/physics/VehicleMasks.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(CarVehicleParent)

namespace {

// Skid up to this much is silent; sideways slip counts from 0.
constexpr float SlipThreshold = 0.2f;

float Limited(float value) { return Clamp(value, -1.0f, 1.0f); }

/// A low wall stops the nose alone: the tail would rise until the car stands on its head.
void KeepTailDown(Body& body) {
    constexpr float Steep = 0.2f;        // sine of how far the nose points down
    constexpr float FastestDive = 0.3f;  // rad/s
    const float dive = Dot(body.AngularVelocity(), body.Pose().Right());
    if (-body.Pose().Forward().y < Steep || dive < FastestDive) return;
    // Takes away just the excess about the right axis: a dive of 1 rad/s drops to 0.3, while roll
    // and yaw stay as they were.
    body.SetAngularVelocity(body.AngularVelocity() - body.Pose().Right() * (dive - FastestDive));
}

}  // namespace

// Assist, steering, engine and gearbox must be set by now; the balance may be missing.
void CarVehicleParent::SetupVehicle(Body* rigidBody) {
    queries = &GetWorld().Get<Physics>();
    VehicleParent::SetupVehicle(rigidBody);
    ForgetState();
    VehicleAssistForUpdate->ResetParameters();
    if (VehicleBalanceforUpdate) VehicleBalanceforUpdate->ResetParameters();
    SteeringControlForUpdate->ResetParameters();
    EngineForUpdate->ResetParameters();
    GearboxTransmissionForUpdate->ResetParameters();
    for (const Ref<Suspension>& strut : SuspensionsForUpdate) strut->ResetParameters();
    for (const Ref<Wheel>& wheel : WheelsForUpdate) wheel->ResetParameters();
    // Forced, because a new body might happen to report the centre remembered from the last one,
    // and would then never get the offset.
    SetCenterOfMass(true);
}

// The ground frame is left alone, since UpdateParams rebuilds it before HoldOnSlope needs it.
void CarVehicleParent::ForgetState() {
    accelInput = brakeInput = steerInput = ebrakeInput = 0;
    pitchInput = yawInput = rollInput = pedalInput = 0;
    localVelocity = localAngularVel = forwardDir = rightDir = upDir = {};
    forwardDot = rightDot = upDot = velMag = sqrVelMag = 0;
    reversing = false;
    groundedWheels = 0;
    wheelNormalAverage = wheelContactsVelocity = {};
}

void CarVehicleParent::SetCenterOfMass(bool force) {
    if (!VehicleBody) return;
    // Acts when something else has moved the centre since the last call. A changed
    // centerOfMassOffset alone is not noticed here.
    if (!force && VehicleBody->CenterOfMass() == lastCenterOfMass) return;
    VehicleBody->SetCenterOfMass(centerOfMassOffset);
    // Read back from the body, so that the next comparison sets like against like.
    lastCenterOfMass = VehicleBody->CenterOfMass();
}

// Needs a body. The dive is cut before UpdateParams, so that localAngularVel already holds the
// corrected spin.
void CarVehicleParent::FixedUpdateProcess() {
    KeepTailDown(*VehicleBody);
    UpdateParams();
    VehicleAssistForUpdate->FixedUpdateProcess();
    SteeringControlForUpdate->FixedUpdateProcess();
    EngineForUpdate->FixedUpdateProcess();
    GearboxTransmissionForUpdate->FixedUpdateProcess();
    for (const Ref<IFixedUpdateProcess>& each : targetIFixUpdProcesses) each->FixedUpdateProcess();
    for (const Ref<Suspension>& strut : SuspensionsForUpdate) strut->FixedUpdateProcess();
    MoveWheels();
    HoldOnSlope();
    if (VehicleBalanceforUpdate) VehicleBalanceforUpdate->FixedUpdateProcess();
    if (TracksVisualisatorForUpdate) TracksVisualisatorForUpdate->ProcessUpdate();
}

void CarVehicleParent::MoveWheels() {
    float farthest = 0;
    waysToGround.clear();
    for (const Ref<Wheel>& wheel : WheelsForUpdate) {
        waysToGround.push_back(wheel->WayToGround());
        farthest = Max(farthest, wheel->Reach());
    }
    const Queries::Filter ground(VehicleMasks::wheelCast, Triggers::Ignored);
    const auto hits = queries->RaycastEach(waysToGround, farthest, ground.Except(VehicleBody->Owner()));
    for (size_t i = 0; i < hits.size(); ++i) WheelsForUpdate[i]->FixedUpdateProcess(hits[i]);
}

void CarVehicleParent::UpdateParams() {
    SetCenterOfMass(false);
    GetGroundedWheels();
    const Transform& pose = Pose();
    const Vec3 velocity = VehicleBody->Velocity();
    forwardDir = pose.Forward();
    rightDir = pose.Right();
    upDir = pose.Up();
    const auto toLocal = [&](Vec3 v) { return Vec3(Dot(v, rightDir), Dot(v, upDir), Dot(v, forwardDir)); };
    // Measured against the ground: parked on a platform that moves at 5 m/s, this is 0 while
    // velMag is 5.
    localVelocity = toLocal(velocity - wheelContactsVelocity);
    localAngularVel = toLocal(VehicleBody->AngularVelocity());
    sqrVelMag = velocity.SquaredLength();
    velMag = std::sqrt(sqrVelMag);
    forwardDot = forwardDir.y;
    rightDot = rightDir.y;
    upDot = upDir.y;

    // In the air wheelNormalAverage still holds an old value, so the vehicle's own up direction
    // stands in.
    norm.forward = groundedWheels > 0 ? wheelNormalAverage : upDir;
    norm.up = ProjectOnPlane(forwardDir, norm.forward).Normalized();
    norm.right = Cross(norm.up, norm.forward);

    // Braking turns into reversing below 1 m/s forwards. Once the brake is released, reversing
    // lasts until the vehicle no longer rolls backwards, so at -0.5 m/s it keeps its value.
    if (brakeInput > 0 && localVelocity.z < 1) {
        reversing = true;
    } else if (localVelocity.z >= 0) {
        reversing = false;
    }
}

void CarVehicleParent::GetGroundedWheels() {
    groundedWheels = 0;
    // Stays zero when no wheel touches, so in the air localVelocity is the plain velocity.
    wheelContactsVelocity = {};
    for (size_t i = 0; i < WheelsForUpdate.size(); ++i) {
        const Wheel& wheel = *WheelsForUpdate[i];
        if (!wheel.grounded) continue;
        ++groundedWheels;
        if (i == 0) {
            wheelContactsVelocity = wheel.contactVelocity;
            wheelNormalAverage = wheel.contactPoint.normal;
        } else {
            wheelContactsVelocity = (wheelContactsVelocity + wheel.contactVelocity) / 2;
            wheelNormalAverage = (wheelNormalAverage + wheel.contactPoint.normal).Normalized();
        }
    }
}

/// Tyres hold only what slips, so a parked car would creep downhill.
void CarVehicleParent::HoldOnSlope() {
    const bool isParked =
        ebrakeInput >= 1 && velMag < 0.5f && groundedWheels == static_cast<int>(WheelsForUpdate.size());
    if (!isParked || !VehicleBody->HasGravity()) return;
    // Cancels the part of gravity that runs along the ground, about 4.9 m/s² on a slope of 30
    // degrees and nothing on the flat. The part into the ground still loads the springs. Without
    // gravity on the body this push would itself move the vehicle, hence the check above.
    VehicleBody->AddForce(-ProjectOnPlane(queries->Gravity(), norm.forward), ForceMode::Acceleration);
}

// Moves the visible parts without engine, gearbox or forces. The velMag passed in hides the
// member, which stays unchanged.
void CarVehicleParent::UpdateProcessFake(float velMag, float steering, float compression, float delta) {
    SteeringControlForUpdate->UpdateProcessFake(velMag, steering, delta);
    for (const Ref<Suspension>& strut : SuspensionsForUpdate) strut->UpdateProcessFake(compression);
    for (const Ref<Wheel>& wheel : WheelsForUpdate) wheel->UpdateProcessFake(velMag, delta);
    if (TracksVisualisatorForUpdate) TracksVisualisatorForUpdate->ProcessUpdate();
}

std::vector<WheelPose> CarVehicleParent::GetWheelPoses() const {
    std::vector<WheelPose> poses;
    for (const Ref<Wheel>& wheel : WheelsForUpdate) poses.push_back(wheel->GetPose());
    return poses;
}
void CarVehicleParent::SetWheelPoses(const std::vector<WheelPose>& poses) {
    for (size_t i = 0; i < WheelsForUpdate.size(); ++i) {
        // Four wheels and two poses use poses 0, 1, 1, 1. The list must not be empty when there
        // are wheels.
        WheelsForUpdate[i]->SetPose(poses[std::min(i, poses.size() - 1)]);
    }
    // Comes last, as the steering takes its state from the wheels just placed.
    SteeringControlForUpdate->FollowWheels();
}

// Braking is all or nothing: -0.3 gives a brakeInput of 1. With f at 0 a vehicle at 10 m/s coasts,
// while one at 3 m/s gets the hand brake.
void CarVehicleParent::SetAccel(float f, bool parking) {
    f = Limited(f);
    const bool brakes = f < -0.01f;
    accelInput = brakes ? 0 : f;
    brakeInput = brakes ? 1 : 0;
    const bool rests = f > -0.01f && f < 0.01f && velMag < 5;
    if (!rests && !parking) return SetEbrake(0);
    // Cleared before SetEbrake, which reads both to tell whether the vehicle stands.
    accelInput = brakeInput = 0;
    SetEbrake(1);
}

void CarVehicleParent::SetEbrake(float f) {
    const bool stands = velMag < 1 && Near(accelInput, 0) && Near(brakeInput, 0);
    // At a standstill the hand brake latches: any pull makes it 1, and SetEbrake(0) does not
    // release it until there is throttle, brake or speed. At 10 m/s, 0.3 stays 0.3.
    ebrakeInput = stands && (f > 0 || ebrakeInput > 0) ? 1 : Clamp01(f);
}

// Call it after SetAccel, which overwrites brakeInput.
void CarVehicleParent::SetBrake(float f) { brakeInput = Limited(f); }
void CarVehicleParent::SetSteer(float f) { steerInput = Limited(f); }
void CarVehicleParent::SetPitch(float f) { pitchInput = Limited(f); }
void CarVehicleParent::SetYaw(float f) { yawInput = Limited(f); }
void CarVehicleParent::SetRoll(float f) { rollInput = Limited(f); }

std::optional<Queries::Hit> CarVehicleParent::CastRay(const Ray& ray, float length, LayerMask mask) const {
    const Queries::Filter filter(mask, Triggers::Ignored);
    std::optional<Queries::Hit> hit = queries->Raycast(ray, length, filter);
    // The second, wider query is made just when the nearest hit is the vehicle itself. Its loop
    // takes the first foreign hit, so it relies on the hits coming nearest first.
    if (!hit || !hit->body || !VehicleBody.Is(hit->body)) return hit;
    for (const Queries::Hit& each : queries->RaycastAll(ray, length, filter, 8)) {
        if (!VehicleBody.Is(each.body)) return each;
    }
    return {};
}

float CarVehicleParent::GetTargetEnginePitch() const { return EngineForUpdate->GetTargetPitch(); }
int CarVehicleParent::GetCurrentGear() const { return GearboxTransmissionForUpdate->currentGear; }

float CarVehicleParent::GetWheelScreechAmount() const {
    float loudest = 0;
    for (const Ref<Wheel>& wheel : WheelsForUpdate) {
        // The worst wheel decides, not the sum. A sideways slip of 0.1 and a skid of 0.7 give 0.5,
        // and squaring makes that 0.25, which keeps small slips quiet.
        const float slip = Max(std::abs(wheel->sidewaysSlip), std::abs(wheel->Skid()) - SlipThreshold);
        loudest = Max(loudest, Clamp01(slip));
    }
    return loudest * loudest;
}

}  // namespace Vontra::Zan::Mission::Vehicle
