#include "combat/camera/behaviour/ThirdPersonCarCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

void ThirdPersonCarCameraBehaviour::OnActivate(Object* target) {
    VehicleCamera::OnActivate(target);
    SetNewTarget(target);
}

void ThirdPersonCarCameraBehaviour::SetNewTarget(Object* target) {
    if (target) lastTargetPos = PlaceOf(*target);
    course = {};
}

CameraPosture ThirdPersonCarCameraBehaviour::ProceedCameraPosture(Object& target, const CameraPosture& currentPosture,
                                                                  const CameraLook& look, float deltaTime) {
    const Vec3 place = PlaceOf(target);
    const Vec3 way = place - lastTargetPos;
    lastTargetPos = place;
    course = Vontra::Lerp(course, way, Clamp01(deltaTime / TimeToTurnCourse));
    sinceInput += deltaTime;
    if (HasInput(look)) {
        TurnByInput(look, deltaTime);
        sinceInput = 0;
    }
    if (sinceInput > TimeBeforeAutoRotation && way.Length() > MoveThreshold) {
        TurnTo(course.Normalized() + currentConfig.AdditionalDefaultRotation, AutoRotationCoef, deltaTime);
    } else {
        RestFromTurning(look, deltaTime);
    }
    return ComeFrom(currentPosture, HoldBehind(target, deltaTime), deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
