#pragma once

#include "combat/camera/CameraFovController.h"
#include "combat/camera/SoftTarget.h"
#include "combat/camera/behaviour/InputCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

struct ThirdPersonCameraConfig {
    std::string FIELD(ConfigType, ThirdPersonConfigType::Default);
    bool FIELD(EnableAutoRotation, true);
    float FIELD(AdditionalDistance, 0, "m");
    Vec3 FIELD(AdditionalOffset, {}, "m");
};

/// Over the shoulder of whoever goes on his own feet. Left alone for a while, it turns to where he goes.
class ThirdPersonCameraBehaviour : public InputCamera, public IFOVControlled {
    COMPONENT()
public:
    std::string GetName() const override { return CameraBehaviourNames::ThirdPersonCameraName; }
    std::string GetCurrentConfig() const override { return currentConfig.ConfigType; }
    void OnActivate(Object* target) override;
    void SetNewTarget(Object* target) override;
    void SetConfig(const std::string& configName, bool onActivate) override;
    void StartInterpolation(float duration) override { interpolationer.ResetInterpolation(duration); }
    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook& look,
                                       float deltaTime) override;
    bool IsNeedAimAssist() const override { return true; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override {
        return cameraFovControllerSettings;
    }

private:
    void BlendConfig(float deltaTime);

    static constexpr float SmoothChangeDistancePeriod = 0.5f;  // s

    /// Of the point in his body round which the camera turns: y up, z ahead. x moves only the camera, to the right:
    /// beside him that point would end up in walls.
    Vec3 FIELD(headOffset, {}, "m");
    float FIELD(topOfBody, 10, "m");   ///< what is between it and a point above it holds the camera down
    float FIELD(rightOffset, 0, "m");  ///< of the camera; below 0 it stands to the right of him
    float FIELD(distance, 3, "m");
    float FIELD(rotationSpeed, 10, "1/s");  ///< of the turn to where he goes
    float FIELD(rotateToTargetTimeOut, 3, "s");
    Vec3 FIELD(defaultLookDir);  ///< where that turn looks, in his own space; zero: straight ahead
    CameraFovControllerSettings FIELD(cameraFovControllerSettings);
    std::vector<ThirdPersonCameraConfig> FIELD(configs);

    ThirdPersonCameraConfig currentConfig;
    float additionalDistance = 0, distanceSpeed = 0;  // m and m/s, on their way to those of the configuration
    Vec3 additionalOffset, offsetSpeed;
    float blendTimeLeft = 0;  // s

    Vec3 prevTargetPosition;
    SoftTarget softTarget;
    float rotationTimeOutTimer = 0;  // s that he has moved since the last look
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
