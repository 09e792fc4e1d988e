#include "vehicles/physics/VehicleAssist.h"

#include "engine/math/Scalar.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/VehicleMasks.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(VehicleAssist)

namespace {

constexpr float AngularDragInAir = 2;  // 1/s
constexpr float RollOverUpDot = 0.8f;
constexpr float LevelLanding = 20;  // steps after the take-off that it is kept level

float SignOf(float value) { return value < 0 ? -1.0f : 1.0f; }

}  // namespace

void VehicleAssist::ResetParameters() {
    RolledOver = false;
    if (Body* const body = vp->VehicleBody.Get()) body->SetDamping({body->GetDamping().linear, initialAngularDrag});
}

void VehicleAssist::FixedUpdateProcess() {
    if (vp->groundedWheels > 0) {
        OnGround();
    } else if (angularDragOnJump) {
        InAir();
    }
    if (downforce > 0) ApplyDownforce();
    if (autoRollOver || steerRollOver) RollOver();
    if (applyForceOnAir) AirControl();
    LimitFall();
    ApplyEnvDrag();
}

void VehicleAssist::OnGround() {
    const bool all = vp->groundedWheels == static_cast<int>(vp->WheelsForUpdate.size());
    groundedFactor = all || !basedOnWheelsGrounded ? 1 : 0;
    angDragTime = LevelLanding;
    vp->VehicleBody->SetDamping({vp->VehicleBody->GetDamping().linear, initialAngularDrag});
    if (driftSpinAssist > 0) ApplySpinAssist();
    if (driftPush > 0) ApplyDriftPush();
}

void VehicleAssist::InAir() {
    angDragTime = Max(angDragTime - 1, 0);
    const bool keepsLevel = angDragTime > 0 && vp->upDot > 0.5f;
    vp->VehicleBody->SetDamping(
        {vp->VehicleBody->GetDamping().linear, keepsLevel ? AngularDragInAir : initialAngularDrag});
}

void VehicleAssist::ApplySpinAssist() {
    const Vec3 speed = vp->localVelocity;
    const float turn = vp->localAngularVel.y;
    float target;
    if (autoSteerDrift) {
        target = AutomaticSpin();
    } else {
        const bool backwards = speed.z < 0 && VehicleParent::MaxAbs(vp->accelInput, -vp->brakeInput) < 0;
        target = vp->steerInput * driftSpinSpeed * (backwards ? -1.0f : 1.0f);
    }
    const float sliding = driftSpinCurve.Evaluate(std::pow(std::abs(speed.x), driftSpinExponent));
    vp->VehicleBody->AddLocalTorque({0, groundedFactor * sliding * driftSpinAssist * (target - turn), 0},
                                    vp->AssistForceMode);
    if (straightenAssist) Straighten();
}

/// Leads the tail round until it slides at the angle that the steering asks for.
float VehicleAssist::AutomaticSpin() const {
    const float steer = vp->steerInput;
    const Vec3 speed = vp->localVelocity;
    float angle = 0;
    if (steer != 0) angle = -maxDriftAngle * (SignOf(speed.x) == SignOf(steer) ? SignOf(steer) : steer) * ToRadians;
    const Vec3 way = Vec3(speed.x, 0, speed.z).Normalized();
    const Vec3 wanted(std::sin(angle), 0, std::cos(angle));
    const float difference = Distance(way, wanted) * (way.z < wanted.z ? -1.0f : 1.0f);
    const float side = steer == 0 ? 0 : SignOf(steer);
    return side * difference * driftSpinSpeed - 2 * Clamp01(Dot(way, wanted)) * vp->localAngularVel.y;
}

void VehicleAssist::Straighten() {
    const float sideways = Dot(vp->rightDir, vp->VehicleBody->Velocity().Normalized());
    if (!Near(vp->steerInput, 0) || std::abs(sideways) >= 0.1f || vp->sqrVelMag <= 5) return;
    const float turn = driftSpinAssist * 100 * sideways * (vp->localVelocity.z < 0 ? -1.0f : 1.0f);
    vp->VehicleBody->AddLocalTorque({0, turn, 0}, vp->AssistForceMode);
}

void VehicleAssist::ApplyDriftPush() {
    const Vec3 speed = vp->localVelocity;
    const float aside = 1 - std::abs(Dot(vp->forwardDir, vp->VehicleBody->Velocity().Normalized()));
    const float push =
        std::abs(groundedFactor * driftPush * (vp->accelInput - vp->brakeInput) * std::abs(speed.x) * aside);
    vp->VehicleBody->AddForce(vp->norm.right * (push * SignOf(speed.x)) + vp->norm.up * (push * SignOf(speed.z)),
                              vp->AssistForceMode);
}

void VehicleAssist::ApplyDownforce() {
    if (vp->groundedWheels == 0 && !applyDownforceInAir) return;
    const float speed = vp->localVelocity.z;
    const float force =
        downforceCurve.Evaluate(std::abs(speed)) * downforce * (applyDownforceInAir ? 1 : groundedFactor);
    const bool inverted = invertDownforceInReverse && speed < 0;
    vp->VehicleBody->AddLocalForce({0, inverted ? force : -force, 0}, vp->AssistForceMode);
    if (inverted) vp->VehicleBody->AddLocalTorque({force, 0, 0}, vp->AssistForceMode);
}

void VehicleAssist::RollOver() {
    const bool lies = vp->groundedWheels == 0 && vp->velMag < rollSpeedThreshold && vp->upDot < RollOverUpDot &&
                      rollCheckDistance > 0;
    RolledOver = lies && SomethingIsNear();
    if (!RolledOver) return;
    float side = 0;
    if (steerRollOver && vp->steerInput != 0) {
        side = vp->steerInput;
    } else if (autoRollOver) {
        side = SignOf(vp->rightDot);
    }
    if (side != 0) vp->VehicleBody->AddLocalTorque({0, 0, -side * rollOverForce}, vp->AssistForceMode);
}

bool VehicleAssist::SomethingIsNear() const {
    const auto meets = [&](Vec3 direction) {
        return vp->CastRay({vp->Pose().Position(), direction}, rollCheckDistance, VehicleMasks::ground).has_value();
    };
    return meets(vp->upDir) || meets(vp->rightDir) || meets(-vp->rightDir);
}

void VehicleAssist::AirControl() {
    if (vp->groundedWheels > 0 || vp->velMag >= airControlSpeedThreshold) return;
    if (!Near(vp->steerInput, 0)) {
        vp->VehicleBody->AddLocalTorque({0, vp->steerInput * steerOnAirForce, 0}, vp->AssistForceMode);
    }
    if (Near(vp->accelInput, 0) && Near(vp->brakeInput, 0)) return;
    const float push = vp->brakeInput > 0 ? -vp->accelInput : vp->accelInput;
    vp->VehicleBody->AddLocalForce({0, 0, forwardOnAirForce * push}, vp->AssistForceMode);
}

void VehicleAssist::LimitFall() {
    const float rising = vp->localVelocity.y;
    if (std::abs(rising) <= fallSpeedLimit || (rising >= 0 && !applyFallLimitUpwards)) return;
    vp->VehicleBody->AddLocalForce({0, -rising, 0}, vp->AssistForceMode);
}

void VehicleAssist::ApplyEnvDrag() {
    Body& body = *vp->VehicleBody;
    const float drag = vp->VehicleEnv == VehicleEnvironment::Water ? WaterDrag : DefaultDrag;
    body.SetDamping({drag, body.GetDamping().angular});
}

bool VehicleAssist::IsUpsideDown() const { return Pose().Up().y < RollOverUpDot; }

}  // namespace Vontra::Zan::Mission::Vehicle
