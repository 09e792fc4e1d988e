/*
 * Turns throttle into the revolutions and torque that the drive's next parts receive, and averages
 * the revolutions they report back for use in the following step. ResetParameters must run first,
 * since it reads maxRPM from the torque curve.
 */
#include "vehicles/physics/GasMotor.h"

#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/GearboxTransmission.h"

namespace Vontra::Zan::Mission::Vehicle {

DEFINE_COMPONENT(GasMotor)

namespace {

float SignOf(float value) { return value > 0 ? 1.0f : value < 0 ? -1.0f : 0.0f; }

}  // namespace

void GasMotor::FixedUpdateProcess() {
    // While reversing, the brake pedal serves as the throttle.
    const bool backwards = vp->reversing && (vp->accelInput <= 0 || Near(vp->accelInput, 0));
    actualAccel = backwards ? vp->brakeInput : vp->accelInput;
    const float wanted = canReverse ? actualAccel : Clamp01(actualAccel);
    actualInput = inputCurve.Evaluate(std::abs(wanted)) * SignOf(wanted);
    targetDrive.curve = &torqueCurve;
    if (!ignition) return Idle();

    // An inertia of 0.9 closes a tenth of the gap each step; 1 would freeze the motor.
    const float share = Clamp01((1 - inertia) * GetTime().Scale());
    targetDrive.rpm = Lerp(targetDrive.rpm, actualInput * maxRPM * 1000, share);
    // Parts that already turn faster than the target get no push.
    if (targetDrive.feedbackRPM > targetDrive.rpm) {
        targetDrive.torque = 0;
    } else {
        const float full = Lerp(targetDrive.torque, power * std::abs(SignOf(actualInput)), share);
        targetDrive.torque = torqueCurve.Evaluate(targetDrive.feedbackRPM * 0.001f) * full;
    }
    if (!outputDrives.empty()) {
        const float count = static_cast<float>(outputDrives.size());
        // With a driveDividePower of 3, two outputs get an eighth of the torque each.
        const float factor = std::pow(1 / count, driveDividePower);
        float feedback = 0;
        for (DriveForce* output : outputDrives) {
            feedback += output->feedbackRPM;
            output->SetDrive(targetDrive, factor);
        }
        targetDrive.feedbackRPM = feedback / count;
    }
    shifting = transmission && transmission->shiftTime > 0;
}

// Passes the zeros on as well, or the outputs would keep their last drive.
void GasMotor::Idle() {
    targetDrive.rpm = targetDrive.torque = targetDrive.feedbackRPM = 0;
    shifting = false;
    for (DriveForce* output : outputDrives) output->SetDrive(targetDrive);
}

float GasMotor::GetTargetPitch() {
    const bool pulls = vp->groundedWheels > 0 || actualAccel != 0;
    // Off the ground without throttle the pitch fades, by 1% in a frame of 0.02 s; it returns at
    // once.
    airPitch = pulls ? 1 : Lerp(airPitch, 0, Clamp01(GetTime().Delta() * 0.5f));
    float shift = 1;
    if (shifting) {
        const float delay = transmission->shiftDelay;
        // With a delay of 0.5, a shiftTime of 0.5 gives 0.5 and one of 0.2 gives 0.08.
        shift = Min(delay, transmission->shiftTime * transmission->shiftTime) / delay;
    }
    pitchFactor = shift * airPitch;
    return pitchFactor * std::abs(targetDrive.feedbackRPM * 0.001f / maxRPM);
}

void GasMotor::ResetParameters() {
    actualAccel = actualInput = 0;
    // Set before Idle, which hands the curve to the outputs.
    targetDrive.curve = &torqueCurve;
    Idle();
    GetMaxRPM();
}

void GasMotor::GetMaxRPM() {
    // The curve's end is the top speed in thousands: 8 means 8000 rpm. Call this again after
    // changing the curve.
    maxRPM = torqueCurve.Duration();
    if (transmission) transmission->ResetMaxRPM();
}

}  // namespace Vontra::Zan::Mission::Vehicle
