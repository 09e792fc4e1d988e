#include "player/ragdoll/PlayerRagdollController.h"

#include "engine/objects/Object.h"
#include "player/humanoid/ModelHelper.h"
#include "player/ragdoll/IRagdollPlayerActor.h"

namespace Vontra::Zan::Mission::Actor::RagdollActor {

PlayerRagdollController::PlayerRagdollController(IRagdollPlayerActor& ragdollPlayerActor, Animator& animator,
                                                 Object& rootTransform, ModelHelper& modelHelper, Object& cameraTarget,
                                                 LayerMask groundedLayerMask)
    : BaseRagdollController(animator, rootTransform, modelHelper, groundedLayerMask),
      ragdollPlayerActor(ragdollPlayerActor),
      cameraTarget(&cameraTarget) {
    cameraTarget.SetParent(nullptr);
    cameraTarget.Pose().SetPose(rootTransform.Pose().Position(), rootTransform.Pose().Rotation());
}

void PlayerRagdollController::ProcessFixedUpdate() {
    if (GetCurrentState() == RagdollState::Ragdoll) MoveCameraTarget();
}

void PlayerRagdollController::ProcessLateUpdate() {
    if (GetCurrentState() == RagdollState::Ragdoll) return;
    BaseRagdollController::ProcessLateUpdate();
    MoveCameraTarget();
}

void PlayerRagdollController::MoveCameraTarget() {
    const auto place = [this](HumanBone bone) { return Helper().GetBoneTransform(bone)->Pose().Position(); };
    cameraTarget->Pose().SetPose((place(HumanBone::LeftFoot) + place(HumanBone::RightFoot)) / 2,
                                 Root().Pose().Rotation());
}

void PlayerRagdollController::OnFailWakeupAttempt() { ragdollPlayerActor.RagdollFailWakeupAttempt(); }
bool PlayerRagdollController::AdditionalStandUpCondition() { return ragdollPlayerActor.IsRagdollCanWakeUp(); }
void PlayerRagdollController::EndStandUp() { ragdollPlayerActor.RagdollEndStandUp(); }

}  // namespace Vontra::Zan::Mission::Actor::RagdollActor
