#include "vehicles/vehicle/VehicleSit.h"

#include <cmath>

#include "engine/math/Scalar.h"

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

void VehicleSit::PutStep(bool isRight) const {
    Transform& step = openPosition->Pose();
    const Vec3 at = step.LocalPosition();
    step.SetLocalPosition({isRight ? std::abs(at.x) : -std::abs(at.x), at.y, at.z});
    step.SetLocalRotation(Quat::AngleAxis(isRight ? -90 : 90, Vec3::Up()));
}

/// Who gets in first turns, then rises and sits down: the clips for it count on that.
void VehicleSit::PutOnWayIn(Transform& body, const Object& step, const Object& seat, float share) {
    const Transform &from = step.Pose(), &to = seat.Pose();
    const auto part = [&](float begin, float end) { return SmoothStep(Clamp01((share - begin) / (end - begin))); };
    Vec3 position = Lerp(from.Position(), to.Position(), part(0.25f, 0.85f));
    position.y = Lerp(from.Position().y, to.Position().y, part(0.1f, 0.6f));
    body.SetPose(position, Slerp(from.Rotation(), to.Rotation(), part(0, 0.45f)));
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

void VehicleSit::SetCurrentAnimationProgress(float value) {
    currentAnimationProgress = value;
    RotateDoor();
}

void VehicleSit::RotateDoor() {
    if (!doorJoint || shownProgress == currentAnimationProgress) return;
    shownProgress = currentAnimationProgress;
    const float degrees = animationEasing.Evaluate(currentAnimationProgress) * maxOpenAngle;
    doorJoint->Pose().SetLocalRotation(Quat::AngleAxis(degrees, Vec3::Up()));
}

}  // namespace Vontra::Zan::Mission::Vehicle
