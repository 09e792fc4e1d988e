#pragma once

#include "combat/camera/CameraFovController.h"
#include "combat/camera/behaviour/InputCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

struct FreeFallCameraConfig {
    std::string FIELD(ConfigType, FreeFallConfigType::Default);
    bool FIELD(EnableAutoRotation, true);
    float FIELD(AdditionalDistance, 0, "m");
    Vec3 FIELD(TargetOffset, Vec3(0, 1.5f, 0), "m");  ///< of the point round which it turns: x right, z ahead
    Vec3 FIELD(CameraOffset, Vec3(0, 0.5f, 0));       ///< of the way of length 1 along which it looks by itself
    Vec3 FIELD(CameraOffsetBounds, {}, "m");          ///< how far the player's steering moves it
    float FIELD(RotationSpeedDifference, 0, "1/s");
    float FIELD(CameraTimeOut, 0, "s");  ///< of movement without a look, before it turns by itself
    // How far it turns from where the target looks, and how far down and up.
    float FIELD(yLimitMax, 180, "degrees");
    float FIELD(yLimitMin, -180, "degrees");
    float FIELD(xLimitMax, 80, "degrees");
    float FIELD(xLimitMin, -40, "degrees");
};

/// Of someone who falls.
class FreeFallCameraBehaviour : public InputCamera, public IFOVControlled {
    COMPONENT()
public:
    std::string GetName() const override { return CameraBehaviourNames::FreeFallCameraName; }
    std::string GetCurrentConfig() const override { return CurrentConfig.ConfigType; }
    void OnActivate(Object* target) override;
    void SetConfig(const std::string& configName, bool onActivate) override;
    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook& look,
                                       float deltaTime) override;
    bool IsNeedAimAssist() const override { return true; }
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override {
        return cameraFovControllerSettings;
    }

protected:
    /// Of the camera, to the right and up.
    virtual Vec2 GetOffset(float) { return {}; }

    FreeFallCameraConfig CurrentConfig;

private:
    void TurnWithinLimits(const Object& target, const CameraLook& look, float deltaTime);

    static constexpr float SmoothChangeDistancePeriod = 0.5f;  // s

    float FIELD(Distance, 5, "m");
    float FIELD(RotationSpeed, 10, "1/s");  ///< of the turn to where the target looks
    std::vector<FreeFallCameraConfig> FIELD(Configs);
    CameraFovControllerSettings FIELD(cameraFovControllerSettings);

    Vec3 prevTargetPosition;
    float rotationTimeOutTimer = 0;                   // s that he has moved since the last look
    float additionalDistance = 0, distanceSpeed = 0;  // m and m/s, on their way to the configuration
    float blendTimeLeft = 0;                          // s
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
