#include "combat/camera/behaviour/FreeFallCameraBehaviour.h"

#include "engine/math/Arrive.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

namespace {

/// Whoever is beyond a limit can only come back.
float TurnWithin(float angle, float turn, float low, float high) {
    return turn > 0 ? Min(angle + turn, Max(angle, high)) : Max(angle + turn, Min(angle, low));
}

}  // namespace

void FreeFallCameraBehaviour::OnActivate(Object* target) {
    InputCamera::OnActivate(target);
    if (target) prevTargetPosition = PlaceOf(*target);
    rotationTimeOutTimer = 0;
}

void FreeFallCameraBehaviour::SetConfig(const std::string& configName, bool onActivate) {
    const std::string last = std::exchange(CurrentConfig, FindConfig(Configs, configName)).ConfigType;
    if (CurrentConfig.ConfigType != last) blendTimeLeft = SmoothChangeDistancePeriod;
    if (onActivate) blendTimeLeft = 0;
}

void FreeFallCameraBehaviour::TurnWithinLimits(const Object& target, const CameraLook& look, float deltaTime) {
    const Vec2 turn = TurnOf(look, deltaTime);
    const float ahead = target.Pose().Rotation().EulerAngles().y;
    pitch = TurnWithin(pitch, turn.x, CurrentConfig.xLimitMin, CurrentConfig.xLimitMax);
    const bool isLimited = CurrentConfig.yLimitMax < 180 || CurrentConfig.yLimitMin > -180;
    const float aside = DeltaAngle(ahead, yaw);
    yaw = WrapAngle(ahead + (isLimited ? TurnWithin(aside, turn.y, CurrentConfig.yLimitMin, CurrentConfig.yLimitMax)
                                       : aside + turn.y));
}

CameraPosture FreeFallCameraBehaviour::ProceedCameraPosture(Object& target, const CameraPosture&,
                                                            const CameraLook& look, float deltaTime) {
    additionalDistance =
        Arrive(additionalDistance, CurrentConfig.AdditionalDistance, distanceSpeed, blendTimeLeft, deltaTime);
    blendTimeLeft -= deltaTime;
    const Vec3 place = PlaceOf(target);
    const bool hasMoved = place != prevTargetPosition;
    prevTargetPosition = place;
    if (HasInput(look)) {
        TurnWithinLimits(target, look, deltaTime);
        rotationTimeOutTimer = 0;
    }
    if (hasMoved && rotationTimeOutTimer >= CurrentConfig.CameraTimeOut && CurrentConfig.EnableAutoRotation) {
        TurnTo(target.Pose().Forward() + CurrentConfig.CameraOffset,
               RotationSpeed + CurrentConfig.RotationSpeedDifference, deltaTime);
    } else {
        RestFromTurning(look, deltaTime);
    }
    if (hasMoved) rotationTimeOutTimer += deltaTime;
    const Vec2 offset = GetOffset(deltaTime);
    const Vec3 pivot = place + HeadOffset(Rotation(), CurrentConfig.TargetOffset);
    return HoldBehind(place + Vec3(0, CurrentConfig.TargetOffset.y, 0), pivot + Vec3(0, offset.y, 0),
                      Distance + additionalDistance, offset.x, deltaTime);
}

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
