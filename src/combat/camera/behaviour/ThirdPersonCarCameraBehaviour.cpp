#include "combat/camera/behaviour/ThirdPersonCarCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

void ThirdPersonCarCameraBehaviour::OnActivate(Object* target) {
    VehicleCamera::OnActivate(target);
    SetNewTarget(target);
}

void ThirdPersonCarCameraBehaviour::SetNewTarget(Object* target) {
    if (target) lastTargetPos = PlaceOf(*target);
    autoRotationSpeed = 0;
}

/// A car that begins to reverse must not whip the view round.
void ThirdPersonCarCameraBehaviour::TurnToTravel(Vec3 way, float deltaTime) {
    const Vec3 direction = way.Normalized() + currentConfig.AdditionalDefaultRotation;
    const float rest = Angle(Rotation() * Vec3::Forward(), direction);
    autoRotationSpeed =
        Min(autoRotationSpeed + AutoRotationGain * deltaTime, Min(rest * AutoRotationCoef, FastestAutoRotation));
    if (rest > 0) TurnTo(direction, autoRotationSpeed * deltaTime / rest);
}

CameraPosture ThirdPersonCarCameraBehaviour::ProceedCameraPosture(Object& target, const CameraPosture& currentPosture,
                                                                  const CameraLook& look, float deltaTime) {
    const Vec3 place = PlaceOf(target);
    const Vec3 way = place - lastTargetPos;
    lastTargetPos = place;
    sinceInput += deltaTime;
    if (HasInput(look)) {
        TurnByInput(look, deltaTime);
        sinceInput = 0;
    }
    if (sinceInput > TimeBeforeAutoRotation && way.Length() > MoveThreshold) {
        TurnToTravel(way, deltaTime);
    } else {
        autoRotationSpeed = 0;
    }
    return interpolationer.Interpolate(currentPosture, HoldBehind(target, deltaTime), deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
