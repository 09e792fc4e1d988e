#include "combat/camera/behaviour/CutCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Looks into one direction whatever its target does.
class HardControllThirdPersonCameraBehaviour final : public CutCamera {
    COMPONENT()

    Vec3 FIELD(Offset, {}, "m");
    float FIELD(Distance, 3, "m");
    Vec3 FIELD(direction);  ///< in the world; zero: along z

    std::string GetName() const override { return CameraBehaviourNames::HardControllThirdPersonCameraBehaviourName; }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook&, float) override {
        const Quat rotation = Quat::Look(direction);
        const Vec3 pivot = PlaceOf(target) + FlatOffset(rotation, Offset);
        return PulledIn({pivot - rotation * Vec3::Forward() * Distance, rotation}, pivot);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
