#include "combat/camera/behaviour/ThirdPersonCameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

void ThirdPersonCameraBehaviour::OnActivate(Object* target) {
    InputCamera::OnActivate(target);
    if (target) prevTargetPosition = PlaceOf(*target);
    rotationTimeOutTimer = 0;
}

void ThirdPersonCameraBehaviour::SetConfig(const std::string& configName, bool onActivate) {
    const std::string last = std::exchange(currentConfig, FindConfig(configs, configName)).ConfigType;
    if (currentConfig.ConfigType != last) blendTime = 0;
    if (!onActivate) return;
    additionalDistance = currentConfig.AdditionalDistance;
    additionalOffset = currentConfig.AdditionalOffset;
}

void ThirdPersonCameraBehaviour::BlendConfig(float deltaTime) {
    const float share = Clamp01(blendTime / SmoothChangeDistancePeriod);
    blendTime += deltaTime;
    additionalDistance = Lerp(additionalDistance, currentConfig.AdditionalDistance, share);
    additionalOffset = Vontra::Lerp(additionalOffset, currentConfig.AdditionalOffset, share);
}

CameraPosture ThirdPersonCameraBehaviour::ProceedCameraPosture(Object& target, const CameraPosture& currentPosture,
                                                               const CameraLook& look, float deltaTime) {
    BlendConfig(deltaTime);
    const Vec3 place = PlaceOf(target);
    const bool hasMoved = place != prevTargetPosition;
    prevTargetPosition = place;
    if (HasInput(look)) {
        TurnByInput(look, deltaTime);
        rotationTimeOutTimer = 0;
    }
    if (hasMoved && rotationTimeOutTimer >= rotateToTargetTimeOut && currentConfig.EnableAutoRotation) {
        const Vec3 direction = defaultLookDir == Vec3() ? Vec3::Forward() : defaultLookDir;
        TurnTo(target.Pose().DirectionToWorld(direction), rotationSpeed, deltaTime);
    } else {
        RestFromTurning();
    }
    if (hasMoved) rotationTimeOutTimer += deltaTime;
    const Vec3 offset = headOffset + additionalOffset;
    const CameraPosture wanted =
        HoldBehind(place + Vec3(0, Min(offset.y, topOfBody), 0), place + HeadOffset(Rotation(), offset),
                   distance + additionalDistance, -rightOffset, deltaTime);
    return interpolationer.Interpolate(currentPosture, wanted, deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
