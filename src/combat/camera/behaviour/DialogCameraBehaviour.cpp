#include "combat/camera/behaviour/CutCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// The face of someone who speaks, however big he is.
class DialogCameraBehaviour final : public CutCamera {
    COMPONENT()

    Vec3 FIELD(Offset, {}, "m");
    float FIELD(Distance, 1, "m");

    std::string GetName() const override { return CameraBehaviourNames::DialogCameraName; }
    bool IsModeForPlayer() const override { return false; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook&, float) override {
        const Quat rotation = Quat::Look(-(target.Pose().Forward() + Vec3::Up() * 0.5f));
        const float size = target.Pose().LocalScale().y;
        const Vec3 face = PlaceOf(target) + FlatOffset(rotation, Offset * size);
        return {face - rotation * Vec3::Forward() * Distance * size, rotation};
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
