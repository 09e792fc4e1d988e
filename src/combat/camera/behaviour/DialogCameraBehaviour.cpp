#include "combat/camera/behaviour/CutCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// The face of someone who speaks.
class DialogCameraBehaviour final : public CutCamera {
    COMPONENT()

    Vec3 FIELD(Offset, {}, "m");
    float FIELD(Distance, 1, "m");

    std::string GetName() const override { return CameraBehaviourNames::DialogCameraName; }
    bool IsModeForPlayer() const override { return false; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook&, float) override {
        const Quat rotation = Quat::Look(-(target.Pose().Forward() + Vec3::Up() * 0.5f));
        return {PlaceOf(target) + FlatOffset(rotation, Offset) - rotation * Vec3::Forward() * Distance, rotation};
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
