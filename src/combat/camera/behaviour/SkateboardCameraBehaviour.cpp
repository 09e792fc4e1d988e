#include "combat/camera/CameraFovController.h"
#include "combat/camera/behaviour/VehicleCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Swings in behind a skateboard, and turns to where it rolls when it is left alone.
class SkateboardCameraBehaviour final : public VehicleCamera, public IFOVControlled {
    COMPONENT()

    static constexpr float OnActivateRotatePeriod = 1;  // s
    static constexpr float TimeBeforeAutoRotation = 1;  // s since the player's last look
    static constexpr float AutoRotationCoef = 1;        // 1/s

    CameraFovControllerSettings FIELD(cameraFovControllerSettings);

    Vec3 lastTargetPos;
    float sinceActivation = 0, sinceInput = 0;  // s

    std::string GetName() const override { return CameraBehaviourNames::ScateboardCameraName; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override {
        return cameraFovControllerSettings;
    }
    void OnActivate(Object* target) override {
        VehicleCamera::OnActivate(target);
        SetNewTarget(target);
        sinceActivation = 0;
    }
    void SetNewTarget(Object* target) override {
        if (target) lastTargetPos = PlaceOf(*target);
    }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture&, const CameraLook& look,
                                       float deltaTime) override {
        const Vec3 way = PlaceOf(target) - lastTargetPos;
        lastTargetPos = PlaceOf(target);
        sinceActivation += deltaTime;
        sinceInput += deltaTime;
        if (sinceActivation < OnActivateRotatePeriod) {
            // The same share at any frame rate: all of it by the end of the period.
            const float left = OnActivateRotatePeriod - sinceActivation + deltaTime;
            TurnTo(target.Pose().Forward() + currentConfig.AdditionalDefaultRotation, 2 * deltaTime / left);
        } else if (HasInput(look)) {
            TurnByInput(look, deltaTime);
            sinceInput = 0;
        } else if (sinceInput > TimeBeforeAutoRotation && way != Vec3()) {
            TurnTo(way.Normalized() + currentConfig.AdditionalDefaultRotation, AutoRotationCoef * deltaTime);
        }
        return HoldBehind(target, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
