#include "combat/camera/behaviour/ThirdPersonCameraBehaviour.h"

#include "engine/math/Arrive.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

void ThirdPersonCameraBehaviour::OnActivate(Object* target) {
    InputCamera::OnActivate(target);
    SetNewTarget(target);
    rotationTimeOutTimer = 0;
}

void ThirdPersonCameraBehaviour::SetNewTarget(Object* target) {
    if (!target) return;
    prevTargetPosition = PlaceOf(*target);
    softTarget.Reset(prevTargetPosition);
}

void ThirdPersonCameraBehaviour::SetConfig(const std::string& configName, bool onActivate) {
    const std::string last = std::exchange(currentConfig, FindConfig(configs, configName)).ConfigType;
    if (currentConfig.ConfigType != last) blendTimeLeft = SmoothChangeDistancePeriod;
    if (onActivate) blendTimeLeft = 0;
}

void ThirdPersonCameraBehaviour::BlendConfig(float deltaTime) {
    additionalDistance =
        Arrive(additionalDistance, currentConfig.AdditionalDistance, distanceSpeed, blendTimeLeft, deltaTime);
    additionalOffset = Arrive(additionalOffset, currentConfig.AdditionalOffset, offsetSpeed, blendTimeLeft, deltaTime);
    blendTimeLeft -= deltaTime;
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
        RestFromTurning(look, deltaTime);
    }
    if (hasMoved) rotationTimeOutTimer += deltaTime;
    const Vec3 offset = headOffset + additionalOffset;
    const Vec3 seen = softTarget.Follow(place, GetTime().Delta());
    const CameraPosture wanted =
        HoldBehind(place + Vec3(0, Min(offset.y, topOfBody), 0), seen + HeadOffset(Rotation(), {0, offset.y, offset.z}),
                   distance + additionalDistance, offset.x - rightOffset, deltaTime);
    return ComeFrom(currentPosture, wanted, deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
