#include "combat/camera/behaviour/FreeFallCameraBehaviour.h"
#include "player/input/IInputManager.h"

namespace Vontra::Zan::Mission::Camera::Behaviour {

/// Sways as the player steers, and leans half as much as he does.
class ParachuteCameraBehaviour final : public FreeFallCameraBehaviour {
    COMPONENT()

    IInputManager* inputManager = nullptr;
    Vec2 actorMoveInput;
    Vec2 sway;  // m, to the right and up

    std::string GetName() const override { return CameraBehaviourNames::ParachuteCameraName; }
    void Init(const CameraBehaviourReferences& references) override {
        FreeFallCameraBehaviour::Init(references);
        inputManager = references.InputManager;
    }
    void OnActivate(Object* target) override {
        FreeFallCameraBehaviour::OnActivate(target);
        actorMoveInput = {};
        inputManager->SubscribeToInputEvent(InputType::HorizontalMove,
                                            On<&ParachuteCameraBehaviour::UpdateXInput>(this));
        inputManager->SubscribeToInputEvent(InputType::Vertical, On<&ParachuteCameraBehaviour::UpdateYInput>(this));
    }
    void OnDeactivate() override {
        inputManager->UnsubscribeFromInputEvent(InputType::HorizontalMove,
                                                On<&ParachuteCameraBehaviour::UpdateXInput>(this));
        inputManager->UnsubscribeFromInputEvent(InputType::Vertical, On<&ParachuteCameraBehaviour::UpdateYInput>(this));
        sway = {};
    }
    void UpdateXInput(float horizontalInput) { actorMoveInput.x = horizontalInput; }
    void UpdateYInput(float verticalInput) { actorMoveInput.y = -verticalInput; }

    Vec2 GetOffset(float deltaTime) override {
        const Vec2 goal(CurrentConfig.CameraOffsetBounds.x * actorMoveInput.x,
                        CurrentConfig.CameraOffsetBounds.y * actorMoveInput.y);
        return sway += (goal - sway) * Clamp01(deltaTime);
    }

    CameraPosture ProceedCameraPosture(Object& target, const CameraPosture& currentPosture, const CameraLook& look,
                                       float deltaTime) override {
        CameraPosture posture = FreeFallCameraBehaviour::ProceedCameraPosture(target, currentPosture, look, deltaTime);
        const float bank = DeltaAngle(0, target.Pose().Rotation().EulerAngles().z);
        posture.rotation = posture.rotation * Quat::Euler(0, 0, bank / 2);
        return posture;
    }
};

}  // namespace Vontra::Zan::Mission::Camera::Behaviour
