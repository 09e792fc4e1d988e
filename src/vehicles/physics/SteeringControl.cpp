/*
 * Turns the driver's steering input into angles for the wheels and the part in the driver's hands.
 * Both entry points set steerAmount and then let Steer move each angle a share of its remaining
 * way, so they approach the target gradually. FollowWheels instead copies the first wheel's angle.
 */
#include "vehicles/physics/SteeringControl.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/RotationPart.h"
#include "vehicles/physics/Suspension.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(SteeringControl)

void SteeringControl::ResetParameters() {
    steerAmount = 0;
    for (const Ref<Suspension>& strut : steeredWheels) strut->steerAngle = 0;
}

void SteeringControl::FixedUpdateProcess() {
    const float speed = applyInReverse ? std::abs(vp->localVelocity.z) : vp->localVelocity.z;
    // With the default curve, 15 m/s leaves 0.55 of the steering.
    const float authority = limitSteer ? steerCurve.Evaluate(speed / steerCurveStretch) : 1;
    steerAmount = authority * vp->steerInput;
    float rate = alignRate;
    if (std::abs(vp->steerInput) < blindArea) {
        riseInputTimer = 0;
    } else {
        riseInputTimer += Time::Step;
        // A key held for half a second steers at 0.55 of steerRate by default, so short taps
        // correct gently.
        rate = steerRate * steerPerTimeCurve.Evaluate(riseInputTimer);
    }
    Steer(rate, rate);
}

void SteeringControl::UpdateProcessFake(float velMag, float steering, float delta) {
    steerAmount = (limitSteer ? steerCurve.Evaluate(velMag / steerCurveStretch) : 1) * steering;
    const bool aligns = std::abs(vp->steerInput) < blindArea;
    // The wheels' rate is scaled to the frame: a delta of 0.02 doubles steerRate. The timer is
    // read here but not advanced.
    Steer(steerRate * delta / 0.01f, aligns ? alignRate : steerRate * steerPerTimeCurve.Evaluate(riseInputTimer));
}

void SteeringControl::FollowWheels() {
    if (!rotationPart || steeredWheels.empty()) return;
    rotationPart->steerAngle = steeredWheels.front()->steerAngle;
    rotationPart->Rotate();
}

void SteeringControl::Steer(float wheelRate, float partRate) {
    for (const Ref<Suspension>& each : steeredWheels) {
        Suspension& strut = *each;
        float target = strut.steerEnabled ? steerAmount * strut.steerFactor : 0;
        if (strut.steerInverted) target = -target;
        // The clamp keeps a large rate from overshooting the target.
        strut.steerAngle = Lerp(strut.steerAngle, target, Clamp01(wheelRate));
    }
    if (!rotationPart) return;
    rotationPart->steerAngle =
        Lerp(rotationPart->steerAngle, steerAmount * rotationPart->steerFactor, Clamp01(partRate));
    rotationPart->Rotate();
}

}  // namespace Vontra::Zan::Mission::Vehicle
