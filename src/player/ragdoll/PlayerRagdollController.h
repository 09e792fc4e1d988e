#pragma once

#include "player/humanoid/BaseRagdollController.h"

namespace Vontra::Zan::Mission::Actor::RagdollActor {

class IRagdollPlayerActor;

/// Lets the player lie and get up, and the camera go along.
class PlayerRagdollController final : public BaseRagdollController {
public:
    PlayerRagdollController(IRagdollPlayerActor& ragdollPlayerActor, Animator& animator, Object& rootTransform,
                            ModelHelper& modelHelper, Object& cameraTarget, LayerMask groundedLayerMask);
    void ProcessFixedUpdate();
    void ProcessLateUpdate() override;

private:
    void OnFailWakeupAttempt() override;
    bool AdditionalStandUpCondition() override;
    void EndStandUp() override;
    void MoveCameraTarget();

    IRagdollPlayerActor& ragdollPlayerActor;
    Ref<Object> cameraTarget;
};

}  // namespace Vontra::Zan::Mission::Actor::RagdollActor
