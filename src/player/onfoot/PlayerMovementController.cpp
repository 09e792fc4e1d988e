#include "player/onfoot/PlayerMovementController.h"

#include "engine/animation/Animator.h"
#include "player/manager/IPlayerVitals.h"

namespace Vontra::Zan::Mission::Player {

bool PlayerMovementController::AdditionalJumpCondition() {
    return vitals.IsEnoughStaminaForAction(StaminaActionType::Jump);
}
void PlayerMovementController::OnJump() { vitals.ConfirmStaminaAction(StaminaActionType::Jump); }
bool PlayerMovementController::AdditionalSprintCondition() {
    return vitals.IsEnoughStaminaForAction(StaminaActionType::Sprint);
}
void PlayerMovementController::OnSprint() { vitals.ConfirmStaminaAction(StaminaActionType::Sprint); }

bool PlayerMovementController::IsGunRaised(const HumanoidMovementInput& movementInput) {
    if (movementInput.AimInput) {
        currentAimTime = Now();
    } else if (movementInput.SprintInput || IsLandingState()) {
        currentAimTime = Now() - weaponDelayTime;
    }
    return movementInput.AimInput || Now() - currentAimTime < weaponDelayTime;
}

void PlayerMovementController::UpdateAnimator(const HumanoidMovementInput& movementInput, Vec3 moveVector,
                                              Vec3 velocity) {
    constexpr float StaminaDumpTime = 0.5f;  // s
    const bool isGunRaised = IsGunRaised(movementInput);
    HumanoidMovementController::UpdateAnimator(movementInput, moveVector, velocity);
    GetAnimator().SetFloat("Stamina", staminaAnimationState, StaminaDumpTime, Delta());
    GetAnimator().SetBool("Aim", isGunRaised);
}

}  // namespace Vontra::Zan::Mission::Player
