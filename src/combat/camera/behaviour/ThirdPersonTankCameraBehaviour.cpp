#include "combat/camera/behaviour/VehicleCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Behind tanks and helicopters: their guns aim where it looks, so nothing but the player turns it.
class ThirdPersonTankCameraBehaviour final : public VehicleCamera {
    COMPONENT()

    static constexpr float UsualCarModelLength = 5;  // m; longer ones are seen from farther away

    std::string GetName() const override { return CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName; }
    void OnActivate(Object* target) override {
        VehicleCamera::OnActivate(target);
        if (target) LookAlong(target->Pose().Rotation());
    }
    Vec3 Offset() const override {
        const float size = targetBounds ? targetBounds->half.z * 2 / UsualCarModelLength : 1;
        return cameraTargetOffset * size + currentConfig.AdditionalOffset;
    }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook& look,
                                       float deltaTime) override {
        if (HasInput(look)) TurnByInput(look, deltaTime);
        return HoldBehind(target, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
