#include "combat/camera/behaviour/ThirdPersonCarCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

Vec3 ThirdPersonCarCameraBehaviour::Offset() const {
    const Vec3 usual = VehicleCamera::Offset();
    if (!targetBounds || currentConfig.ConfigName != defaultConfig.ConfigName) return usual;
    constexpr float UsualLength = 4.2f, UsualHeight = 1.35f;  // m, of a sedan's bounds
    const float longer = Max(2 * targetBounds->half.z - UsualLength, 0.0f);
    const float higher = Max(2 * targetBounds->half.y - UsualHeight, 0.0f);
    return usual + Vec3(0, 0.95f * higher + 0.2f * longer, 1.8f * higher + 0.85f * longer);
}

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
    const float threshold = Dot(way, target.Pose().Forward()) > 0 ? MoveThreshold : BackThreshold;
    if (sinceInput > TimeBeforeAutoRotation && way.Length() > threshold) {
        TurnTo(course.Normalized() + currentConfig.AdditionalDefaultRotation, AutoRotationCoef, deltaTime);
    } else {
        RestFromTurning(look, deltaTime);
    }
    return ComeFrom(currentPosture, HoldBehind(target, deltaTime), deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
