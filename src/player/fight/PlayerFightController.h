#pragma once

#include "player/fight/IMeleeTargetManager.h"
#include "player/humanoid/HumanoidFightController.h"

namespace Vontra::Zan::Mission::Common {
class ISourceWithID;
}

namespace Vontra::Zan::Mission::Player {

/// Strikes whom the player looks at, and with the same blow whatever stands right before him.
class PlayerFightController final : public NPC::HumanoidFightController {
public:
    PlayerFightController(const Surroundings& surroundings, IMeleeTargetManager& meleeTargetManager)
        : HumanoidFightController(surroundings), meleeTargetManager(meleeTargetManager) {}

    void SourceInFrontPlayer(Common::ISourceWithID& source);
    void SourceOutFrontPlayer(Common::ISourceWithID& source);
    /// How long he keeps a gun raised after he has last aimed, s.
    void SetWeaponDelay(float delay) { weaponDelayTime = delay; }
    void SetCurrentTime(double time) { currentAimTime = time; }
    void SetKickSound(std::string sound) { kickSound = std::move(sound); }

private:
    void UpdateAim() override;
    Object* GetTargetTransform() const override;
    void SelectTarget() override;
    void HitTarget(bool aggroOnly) override;
    void TryOtherHit() override;

    std::vector<int> InSight(const std::vector<int>& targets) const;
    int Nearest(const std::vector<int>& targets) const;
    std::vector<Ref<Common::ISourceWithID>> PropsInFront() const;

    IMeleeTargetManager& meleeTargetManager;
    std::vector<Ref<Common::ISourceWithID>> targetsInFrontPlayer;
    std::string kickSound;
    double currentAimTime = -1e9;
    float weaponDelayTime = 0;
};

}  // namespace Vontra::Zan::Mission::Player
