#include "combat/camera/behaviour/CameraBehaviour.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Circles round its target.
class OrbitCameraBehaviour final : public CameraBehaviour {
    COMPONENT()

    Vec3 FIELD(TargetOffset, {}, "m");
    float FIELD(OrbitRadius, 10, "m");
    float FIELD(UpRotationSpeed, 10, "degrees/s");
    float FIELD(VerticalAngle, 30, "degrees");
    float FIELD(PositionLerpSpeed, 1, "1/s");
    float FIELD(RotationLerpSpeed, 1, "1/s");

    float currentAlphaAngle = 0;  // degrees

    std::string GetName() const override { return CameraBehaviourNames::OrbitCameraName; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook&,
                                       float deltaTime) override {
        currentAlphaAngle = WrapAngle(currentAlphaAngle + UpRotationSpeed * deltaTime);
        const Quat rotation = Quat::Euler(VerticalAngle, currentAlphaAngle, 0);
        const Vec3 pivot = PlaceOf(target) + TargetOffset;
        const CameraPosture wanted = PulledIn({pivot - rotation * Vec3::Forward() * OrbitRadius, rotation}, pivot);
        return CameraPosture::Lerp(currentPosture, wanted, PositionLerpSpeed, RotationLerpSpeed, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
