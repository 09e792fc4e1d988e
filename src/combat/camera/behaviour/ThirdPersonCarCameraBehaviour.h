#pragma once

#include "combat/camera/CameraFovController.h"
#include "combat/camera/behaviour/VehicleCamera.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Behind cars and planes. Left alone, it turns to where they go. It moves with the physics, as they do.
class ThirdPersonCarCameraBehaviour : public VehicleCamera, public IFOVControlled {
    COMPONENT()
public:
    std::string GetName() const override { return CameraBehaviourNames::ThirdPersonCarCameraName; }
    UpdateLoop GetLoop() const override { return UpdateLoop::PhysicsStep; }
    void OnActivate(Object* target) override;
    void SetNewTarget(Object* target) override;
    void StartInterpolation(float duration) override { interpolationer.ResetInterpolation(duration); }
    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook& look,
                                       float deltaTime) override;
    const CameraFovControllerSettings& GetCameraFovControllerSettings() const override {
        return cameraFovControllerSettings;
    }

private:
    static constexpr float MoveThreshold = 0.02f;          // m in a step: he sees at once where he drives
    static constexpr float BackThreshold = 0.1f;           // the same backwards: not for a short way
    static constexpr float TimeBeforeAutoRotation = 0.5f;  // s since the player's last look
    static constexpr float AutoRotationCoef = 4;           // 1/s
    static constexpr float TimeToTurnCourse = 0.2f;        // s; a kerb is no hill

    /// The longer and the higher a car is, the further away, unless it has a config of its own.
    Vec3 Offset() const override;

    CameraFovControllerSettings FIELD(cameraFovControllerSettings);

    Vec3 lastTargetPos;
    Vec3 course;           // m in a step
    float sinceInput = 0;  // s
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
