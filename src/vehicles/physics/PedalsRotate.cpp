/*
 * Adds up the crank's angle from the motor's feedback, 0.2 degrees a step at 100 revolutions and
 * the default factor, and turns it from InitialRotation. Levelling the pedals afterwards undoes
 * any turn they took from it.
 */
#include "vehicles/physics/PedalsRotate.h"

#include "vehicles/physics/CarVehicleParent.h"
#include "vehicles/physics/DriveForce.h"

namespace Vontra::Zan::Mission::Vehicle {

void PedalsRotate::FixedUpdateProcess() {
    if (Vp->pedalInput == 0) return;
    steerDegrees += RotateFactor * MotorDriveForce->feedbackRPM;
    Pose().SetLocalRotation(InitialRotation * Quat::AngleAxis(steerDegrees, Vec3::Right()));
    if (!TargetTransformForTheFeetRotations) return;
    const Quat level = TargetTransformForTheFeetRotations->Pose().Rotation();
    for (const Ref<Object>& pedal : PedalsForFreeze) {
        if (pedal) pedal->Pose().SetRotation(level);
    }
}

}  // namespace Vontra::Zan::Mission::Vehicle
