#pragma once

#include "player/humanoid/HumanoidMovementController.h"

namespace Vontra::Zan::Mission::Player {

class IPlayerVitals;

/// The player walks as far as his breath allows, and keeps a gun raised for a while after he has aimed.
class PlayerMovementController final : public NPC::HumanoidMovementController {
public:
    PlayerMovementController(const Surroundings& surroundings, IPlayerVitals& vitals)
        : HumanoidMovementController(surroundings), vitals(vitals) {}

    void SetExhausted(bool isExhausted) { staminaAnimationState = isExhausted ? 1 : 0; }
    void SetWeaponDelay(float delay) { weaponDelayTime = delay; }  ///< s

private:
    bool AdditionalJumpCondition() override;
    void OnJump() override;
    bool AdditionalSprintCondition() override;
    void OnSprint() override;
    void UpdateAnimator(const HumanoidMovementInput& movementInput, Vec3 moveVector, Vec3 velocity) override;
    bool IsGunRaised(const HumanoidMovementInput& movementInput);

    IPlayerVitals& vitals;
    float staminaAnimationState = 0;
    double currentAimTime = -1e9;  // s
    float weaponDelayTime = 0;
};

}  // namespace Vontra::Zan::Mission::Player
