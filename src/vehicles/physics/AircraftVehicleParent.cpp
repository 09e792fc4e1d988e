/*
 * Each step moves a plane in one of two ways: at low speed it hands the step to the car code and
 * rolls, otherwise it sets the body's velocity and rotation itself. FixedUpdateProcess first
 * measures the speed along the nose, then turns the blades and ailerons, probes the ground and
 * lets IsRolling choose. Rolling copies the body's real attitude into eulerAngles, so flight takes
 * over from there without a jump. SetInput feeds both ways, as either may run next.
 */
#include "vehicles/physics/AircraftVehicleParent.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "vehicles/physics/Suspension.h"
#include "vehicles/physics/VehicleMasks.h"
#include "vehicles/physics/Wheel.h"

namespace Vontra::Zan::Mission::Vehicle {

namespace {

constexpr float TurnAngle = 30;  // degrees, the most that it pitches and banks; and how much of it a second
// Degrees of heading for each degree of bank, added every step.
constexpr float TurnFactor = 0.03f;
constexpr float AileronsFactor = 0.25f;
constexpr float BankSmoothTime = 0.5f, PitchSmoothTime = 1;  // s
constexpr float MinBladeSpeed = 5;                           // degrees a step
constexpr float GFactor = 2.5f;
constexpr float CriticalLowSpeedPart = 0.5f;
constexpr float Stability = 10;  // 1/s
constexpr float MaxHeight = 60;  // m

/// From -180 to 180.
float CutAngle(float degrees) { return degrees > 180 ? degrees - 360 : degrees; }
Vec3 CutRotation(Vec3 degrees) { return {CutAngle(degrees.x), CutAngle(degrees.y), CutAngle(degrees.z)}; }

/// An angle that its pilot pushes on: the farther it is, the slower.
float Pushed(float angle, float by) {
    // Pushing back towards level works at full strength. With 0.6 a step, an angle of 15 grows by
    // 0.3 to 15.3, but -15 goes to -14.4.
    const bool pushesOn = (by >= 0) == (angle > 0) && angle != 0;
    const float share = pushesOn ? 1 - std::abs(angle) / TurnAngle : 1;
    return Clamp(angle + by * share, -TurnAngle, TurnAngle);
}

}  // namespace

void AircraftVehicleParent::SetupVehicle(Body* rigidBody) {
    CarVehicleParent::SetupVehicle(rigidBody);
    EngineForce = 0;
    inputForMove = {};
    // IsRolling measures the way from oldPos, so a stale position would read as a huge speed on
    // the first step.
    if (rigidBody) oldPos = rigidBody->Pose().Position();
}

void AircraftVehicleParent::SetInput(const Inputs& value) {
    inputForMove = value;
    constexpr float WalkingPace = 1.5f;  // m/s
    // Past walking pace backwards the car code gets 0 instead, which at under 5 m/s sets the hand
    // brake, so reversing stays slow. The flying code still sees the real input.
    const bool isBackFastEnough = value.YInput < 0 && EngineForce < -WalkingPace;
    SetSteer(value.XInput);
    SetAccel(isBackFastEnough ? 0 : value.YInput, false);
}

void AircraftVehicleParent::FixedUpdateProcess() {
    if (!VehicleBody) return;
    // Read back from the body, so MoveProcess starts from the speed that collisions and gravity
    // left.
    EngineForce = Dot(VehicleBody->Velocity(), VehicleBody->Pose().Forward());
    UpdateBlades();
    UpdateVisualAilerons();
    CheckOnGround();
    if (IsRolling()) {
        CarVehicleParent::FixedUpdateProcess();
        eulerAngles = CutRotation(VehicleBody->Pose().Rotation().EulerAngles());
    } else {
        RemoveWheels();
        MoveProcess();
        TurnProcess();
    }
}

void AircraftVehicleParent::UpdateBlades() {
    // The blades turn at least 5 degrees a step, even when the plane stands or rolls back.
    bladeRotation += Max(bladeRotationSpeed * EngineForce * GetTime().Delta(), MinBladeSpeed);
    bladeRotation = std::remainder(bladeRotation, 360.0f);
    for (const Ref<Object>& blade : Blades) {
        blade->Pose().SetLocalRotation(Quat::AngleAxis(bladeRotation, Vec3::Forward()));
    }
}

void AircraftVehicleParent::UpdateVisualAilerons() {
    const auto turn = [&](const std::vector<Ref<Object>>& ailerons, float bank) {
        for (const Ref<Object>& aileron : ailerons) {
            const Vec3 angles = aileron->Pose().LocalRotation().EulerAngles();
            // Bank moves the two sides apart, pitch moves them together: a bank of 20 gives -5
            // left and 5 right, a pitch of 20 gives -5 on both.
            aileron->Pose().SetLocalRotation(Quat::Euler((bank - eulerAngles.x) * AileronsFactor, angles.y, angles.z));
        }
    };
    turn(leftAilerons, -eulerAngles.z);
    turn(rightAilerons, eulerAngles.z);
}

void AircraftVehicleParent::CheckOnGround() {
    // The offset is added in world axes and does not turn with the plane.
    const Ray down{VehicleBody->Pose().Position() + groundCheckPos, -Vec3::Up()};
    isOnGround = CastRay(down, groundCheckDistance, VehicleMasks::wheelCast).has_value();
}

// With a takeoffSpeed of 7 it rolls below 3.5 m/s, flies from 7 on, and between them rolls just
// when the ground is near. Call it once a step: it moves oldPos, so a second call would measure no
// movement.
bool AircraftVehicleParent::IsRolling() {
    const Vec3 position = VehicleBody->Pose().Position();
    float speed = Distance(position, oldPos) / GetTime().Delta();
    if (EngineForce <= 0) speed = -speed;
    oldPos = position;
    return speed < takeoffSpeed * CriticalLowSpeedPart || (speed < takeoffSpeed && isOnGround);
}

void AircraftVehicleParent::RemoveWheels() {
    const float delta = GetTime().Delta();
    for (const Ref<Suspension>& strut : SuspensionsForUpdate) {
        strut->UpdateProcessFake(Lerp(strut->targetCompression, isOnGround ? 1 : 0, Clamp01(delta)));
    }
    for (const Ref<Wheel>& wheel : WheelsForUpdate) wheel->UpdateProcessFake(0, delta);
}

void AircraftVehicleParent::MoveProcess() {
    const float power = inputForMove.YInput;
    // In the air negative power counts as 0, which leaves half of forwardSpeed; near the ground -1
    // brings the target down to 0. Pitching 30 degrees nose down adds 2.5 m/s.
    const float factor = 1 + (isOnGround ? power : Clamp01(power));
    const float target = factor * 0.5f * forwardSpeed + eulerAngles.x / TurnAngle * GFactor;
    EngineForce = Lerp(EngineForce, target, Clamp01(GetTime().Delta()));
    // This replaces the whole velocity, so sideways drift and falling do not build up.
    VehicleBody->SetVelocity(VehicleBody->Pose().Forward() * EngineForce);
}

void AircraftVehicleParent::TurnProcess() {
    const float delta = GetTime().Delta(), step = TurnAngle * delta;
    Transform& pose = VehicleBody->Pose();
    // Above MaxHeight pulling the nose up is ignored and the plane levels itself; pushing it down
    // still works.
    const bool isTooHigh = pose.Position().y > MaxHeight && inputForMove.ZInput < 0;
    if (std::abs(inputForMove.ZInput) < 0.01f || isTooHigh) {
        eulerAngles.x = CutAngle(WrapAngle(SmoothDampAngle(eulerAngles.x, 0, xVel, PitchSmoothTime, delta)));
    } else {
        eulerAngles.x = Pushed(eulerAngles.x, inputForMove.ZInput * step);
    }
    if (std::abs(inputForMove.XInput) < 0.01f) {
        eulerAngles.z = CutAngle(WrapAngle(SmoothDampAngle(eulerAngles.z, 0, zVel, BankSmoothTime, delta)));
    } else {
        eulerAngles.z = Pushed(eulerAngles.z, -inputForMove.XInput * step);
    }
    // Negative bank turns the heading up: -30 adds 0.9 degrees a step.
    eulerAngles.y += eulerAngles.z * -TurnFactor;

    // A curve holds its last value: it starts anew again and again.
    const float length = turbulenceCurve.Duration();
    // The remainder is taken in double, since a large clock value in float would lose its
    // fractions.
    const double now = GetTime().Now();
    const float turbulence = length > 0 ? turbulenceCurve.Evaluate(static_cast<float>(std::fmod(now, length))) : 0;
    // Turbulence goes into the target alone; added to eulerAngles it would pile up.
    const Quat target = Quat::Euler(eulerAngles.x, eulerAngles.y, eulerAngles.z + turbulence);
    pose.SetRotation(Slerp(pose.Rotation(), target, Clamp01(delta * Stability)));
}

}  // namespace Vontra::Zan::Mission::Vehicle
