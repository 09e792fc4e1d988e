#include <cmath>

#include "combat/camera/CameraFovController.h"
#include "combat/camera/behaviour/VehicleCamera.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Swings in behind a skateboard, and turns to where it rolls when it is left alone.
class SkateboardCameraBehaviour final : public VehicleCamera, public IFOVControlled {
    COMPONENT()

    static constexpr float OnActivateRotatePeriod = 1;             // s
    static constexpr float TimeBeforeAutoRotation = 1;             // s since the player's last look
    static constexpr float SwingInRate = 5, AutoRotationCoef = 1;  // 1/s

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
        constexpr float Slowest = 0.5f;  // m/s; who hops on the spot doesn't look at the sky, nor at his feet
        const bool rolls = way.Flat().Length() > Max(std::abs(way.y), Slowest * deltaTime);
        const Vec3 aside = currentConfig.AdditionalDefaultRotation;
        if (sinceActivation < OnActivateRotatePeriod) {
            TurnTo(target.Pose().Forward() + aside, SwingInRate, deltaTime);
        } else if (HasInput(look)) {
            TurnByInput(look, deltaTime);
            sinceInput = 0;
            RestFromTurning(look, deltaTime);
        } else if (sinceInput > TimeBeforeAutoRotation && rolls) {
            TurnTo(way.Normalized() + aside, AutoRotationCoef, deltaTime);
        } else {
            RestFromTurning(look, deltaTime);
        }
        return HoldBehind(target, deltaTime);
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
