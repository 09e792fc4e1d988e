#include "vehicles/physics/Wheel.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/Suspension.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(Wheel)

namespace {

/// What the wheels' revolutions are counted in, for each turn a second.
constexpr float PerTurn = 100 * Pi;

float SignOf(float value) { return value > 0 ? 1.0f : value < 0 ? -1.0f : 0.0f; }
float Towards(float from, float to, float share) { return Lerp(from, to, Clamp01(share)); }

}  // namespace

void Wheel::ResetParameters() {
    travelDist = suspensionParent->targetCompression;
    currentRPM = rawRPM = forwardSlip = sidewaysSlip = airTime = 0;
    grounded = false;
    actualRadius = tireRadius;
    circumference = 2 * Pi * tireRadius;
    forceApplicationPoint = frictionForce = {};
    ResetContactPoint();
}

void Wheel::ResetContactPoint() {
    upDir = Pose().Up();
    contactPoint = {};
    contactPoint.distance = suspensionParent->suspensionDistance;
    contactPoint.normal = upDir;
    contactVelocity = {};
}

Ray Wheel::WayToGround() const { return {suspensionParent->maxCompressPoint, suspensionParent->springDirection}; }
float Wheel::Reach() const {
    const Suspension& strut = *suspensionParent;
    return Max(actualRadius + strut.suspensionDistance * Max(strut.targetCompression, 0.001f), 0.001f);
}

void Wheel::FixedUpdateProcess(const std::optional<Queries::Hit>& ground) {
    const Suspension& strut = *suspensionParent;
    upDir = Pose().Up();
    localVel = vp->VehicleBody->VelocityAt(forceApplicationPoint);
    actualEbrake = strut.ebrakeEnabled ? strut.ebrakeForce : 0;
    actualTargetRPM = strut.driveInverted ? -targetDrive.rpm : targetDrive.rpm;
    actualTorque = strut.driveEnabled ? targetDrive.torque : 0;

    GetWheelContact(ground);
    airTime = grounded ? 0 : airTime + Time::Step;
    forceApplicationPoint = applyForceAtGroundContact ? contactPoint.point : Pose().Position();
    GetRawRPM();
    ApplyDrive();
    GetTravel();
    RotateWheel();
    spin = std::remainder(spin + currentRPM * strut.flippedSideFactor * Time::Step, 360.0f);
    PositionWheel(travelDist);
    GetSlip();
    if (grounded) ApplyFriction();
}

void Wheel::GetWheelContact(const std::optional<Queries::Hit>& hit) {
    grounded = hit && hit->distance <= Reach();
    if (!grounded) return ResetContactPoint();

    contactPoint.grounded = true;
    contactPoint.col = hit->collider;
    contactPoint.body = hit->body;
    contactPoint.distance = hit->distance - actualRadius;
    contactPoint.point = hit->point;
    contactPoint.normal = hit->normal;
    contactVelocity = hit->body ? hit->body->VelocityAt(hit->point) : Vec3();
    contactPoint.relativeVelocity = Pose().DirectionToLocal(localVel - contactVelocity);
}

void Wheel::GetRawRPM() {
    const Suspension& strut = *suspensionParent;
    if (grounded) {
        rawRPM = contactPoint.relativeVelocity.x / circumference * -PerTurn * strut.flippedSideFactor;
        return;
    }
    const float grip = actualTorque + strut.brakeForce * vp->brakeInput + actualEbrake * vp->ebrakeInput;
    rawRPM = Towards(rawRPM, actualTargetRPM, GetTime().Scale() * grip);
}

void Wheel::ApplyDrive() {
    const Suspension& strut = *suspensionParent;
    const float way = strut.skidSteerBrake ? vp->localAngularVel.y : vp->localVelocity.z;
    const bool isFree = Near(actualTorque, 0);
    float brake = strut.brakeForce * (way > 0 ? vp->brakeInput : Clamp01(vp->accelInput));
    if (isFree) brake += axleFriction * 0.1f;
    const float handBrake = actualEbrake * vp->ebrakeInput;
    const bool coasts = (isFree && std::abs(actualTargetRPM) < 0.01f) || Near(actualTargetRPM, 0);
    const bool isPlain = coasts && brake + handBrake <= 0;
    const auto shaped = [&](float torque) { return isPlain ? torque : EvaluateTorque(torque); };

    const float driven = Towards(rawRPM, actualTargetRPM, shaped(actualTorque));
    const float braked = Towards(driven, 0, Max(brake, handBrake));
    currentRPM = Towards(rawRPM, braked, shaped(handBrake + brake + actualTorque));
    targetDrive.feedbackRPM = Towards(currentRPM, rawRPM, feedbackRpmBias);
}

float Wheel::EvaluateTorque(float t) const {
    const float limit = actualTargetRPM < 0 ? -rpmBiasCurveLimit : rpmBiasCurveLimit;
    return Towards(rpmBiasCurve.Evaluate(t), t, rawRPM / limit);
}

void Wheel::GetTravel() {
    const float stretched = suspensionParent->compression;
    const bool drops = !grounded && stretched >= travelDist;
    travelDist = drops ? Towards(travelDist, stretched, suspensionParent->extendSpeed * Time::Step) : stretched;
}

void Wheel::RotateWheel() {
    const Suspension& strut = *suspensionParent;
    const bool isInner = (strut.steerAngle < 0 ? -1 : 1) == strut.flippedSideFactor;
    const float ackermann = isInner ? strut.ackermannFactor : -strut.ackermannFactor;
    wheelTurn = strut.steerDegrees * (1 + ackermann) - strut.toeAngle * strut.flippedSideFactor;
    const float camber = strut.camberAngle + strut.flippedSideFactor * strut.casterAngle * strut.steerAngle;
    steered = Quat::Euler(camber, wheelTurn, 0);
    Pose().SetLocalRotation(steered);
}

void Wheel::PositionWheel(float travel) {
    if (!visual) return;
    const Vec3 offset = steered.Inverse() * suspensionParent->WheelOffset(travel, wheelTurn, actualRadius);
    visual->Pose().SetLocal(offset, Quat::AngleAxis(spin, Vec3::Forward()), visual->Pose().LocalScale());
}

void Wheel::GetSlip() {
    sidewaysSlip = grounded ? contactPoint.relativeVelocity.z * 0.1f / sidewaysCurveStretch : 0;
    forwardSlip = grounded ? (rawRPM - currentRPM) * 0.01f / forwardCurveStretch : 0;
}

float Wheel::Skid() const {
    constexpr float Start = 5;  // m/s, up to where it counts as one
    const bool pulls = std::abs(currentRPM) > std::abs(rawRPM);
    return pulls && std::abs(contactPoint.relativeVelocity.x) > Start ? 0 : forwardSlip;
}

void Wheel::ApplyFriction() {
    const float f = forwardSlip, s = sidewaysSlip;
    const bool forwardDepends =
        slipDependence == SlipDependenceMode::dependent || slipDependence == SlipDependenceMode::forward;
    const bool sidewaysDepends =
        slipDependence == SlipDependenceMode::dependent || slipDependence == SlipDependenceMode::sideways;
    const float forwardInput = std::abs(forwardDepends ? f - s : f);
    const float sidewaysInput = std::abs(sidewaysDepends ? s - f : s);
    const float forwardWeight = Clamp01(forwardSlipDependence - Min(std::abs(s), 1));
    const float sidewaysWeight = Clamp01(sidewaysSlipDependence - Min(std::abs(f), 1));

    const Suspension& strut = *suspensionParent;
    const Vec3 hold(strut.flippedSideFactor * forwardWeight * forwardFriction *
                        forwardFrictionCurve.Evaluate(forwardInput) * SignOf(f),
                    0,
                    -SignOf(s) * sidewaysWeight * sidewaysFriction * sidewaysFrictionCurve.Evaluate(sidewaysInput) *
                        normalFrictionCurve.Evaluate(Clamp01(contactPoint.normal.y)));
    const float pressed = (1 - strut.compression) * Clamp01(10 * std::abs(Dot(localVel, strut.forwardDir)));
    const float weight = 1 - compressionFrictionFactor + compressionFrictionFactor * pressed;
    frictionForce = Lerp(frictionForce, Pose().DirectionToWorld(hold) * weight, 1 - frictionSmoothness);

    vp->VehicleBody->AddForceAt(frictionForce, forceApplicationPoint, vp->WheelForceMode);
    Body* const ground = contactPoint.body;
    if (ground) ground->AddForceAt(-frictionForce, contactPoint.point, vp->WheelForceMode);
}

void Wheel::UpdateProcessFake(float velMag, float delta) {
    RotateWheel();
    travelDist = Towards(travelDist, suspensionParent->targetCompression, suspensionParent->extendSpeed * delta);
    spin =
        std::remainder(spin + velMag / circumference * PerTurn * suspensionParent->flippedSideFactor * delta, 360.0f);
    PositionWheel(travelDist);
}

WheelPose Wheel::GetPose() const { return {travelDist, spin, suspensionParent->steerAngle}; }
void Wheel::SetPose(const WheelPose& pose) {
    Suspension& strut = *suspensionParent;
    travelDist = pose.travel;
    spin = pose.spin;
    strut.Turn(pose.steerAngle);
    contactPoint.distance = strut.suspensionDistance * pose.travel;  // the springs feel it before the first ray does
    RotateWheel();
    PositionWheel(travelDist);
}

}  // namespace Vontra::Zan::Mission::Vehicle
