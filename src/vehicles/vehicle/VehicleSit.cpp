#include "vehicles/vehicle/VehicleSit.h"

namespace Vontra::Zan::Mission::Vehicle {

void VehicleSit::Open(bool withAnimation) {
    if (!withAnimation) {
        currentState = DoorState::OPEN;
    } else if (currentState == DoorState::CLOSE || currentState == DoorState::CLOSEPROCESS) {
        currentState = DoorState::OPENPROCESS;
    }
}

void VehicleSit::Close(bool withAnimation) {
    if (!withAnimation) {
        currentState = DoorState::CLOSE;
    } else if (currentState == DoorState::OPEN || currentState == DoorState::OPENPROCESS) {
        currentState = DoorState::CLOSEPROCESS;
    }
}

void VehicleSit::ToggleDamageCollider(bool value) const {
    if (damageCheckSitPosition && damageCheckSitPosition->IsActive() != value) damageCheckSitPosition->SetActive(value);
}

void VehicleSit::AnimationProcess(float deltaTime) {
    switch (currentState) {
        case DoorState::OPEN:
            currentAnimationProgress = 1;
            break;
        case DoorState::CLOSE:
            currentAnimationProgress = 0;
            break;
        case DoorState::OPENPROCESS:
            currentAnimationProgress += speedOpen * deltaTime;
            if (currentAnimationProgress > 1) currentState = DoorState::OPEN;
            break;
        case DoorState::CLOSEPROCESS:
            currentAnimationProgress -= speedOpen * deltaTime;
            if (currentAnimationProgress < 0) currentState = DoorState::CLOSE;
            break;
    }
    RotateDoor();
}

void VehicleSit::RotateDoor() {
    if (!doorJoint || shownProgress == currentAnimationProgress) return;
    shownProgress = currentAnimationProgress;
    const float degrees = animationEasing.Evaluate(currentAnimationProgress) * maxOpenAngle;
    doorJoint->Pose().SetLocalRotation(Quat::AngleAxis(degrees, Vec3::Up()));
}

}  // namespace Vontra::Zan::Mission::Vehicle
