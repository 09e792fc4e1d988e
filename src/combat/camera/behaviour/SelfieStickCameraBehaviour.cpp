#include "combat/camera/behaviour/CutCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Before his face, at arm's length.
class SelfieStickCameraBehaviour final : public CutCamera {
    COMPONENT()

    Vec3 FIELD(offset, {}, "m");
    Vec3 FIELD(rotateOffset, Vec3::Up());  ///< the axis about which the camera stands aside
    float FIELD(angle, 0, "degrees");
    float FIELD(distance, 1, "m");

    std::string GetName() const override { return CameraBehaviourNames::SelfieStickCameraName; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook&, float) override {
        const Quat rotation = Quat::Look(-target.Pose().Forward()) * Quat::AngleAxis(angle, rotateOffset);
        const Vec3 pivot = PlaceOf(target) + FlatOffset(rotation, offset);
        return PulledIn({pivot - rotation * Vec3::Forward() * distance, rotation}, pivot);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
