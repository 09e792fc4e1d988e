#pragma once

#include "player/actors/BasePlayerActor.h"

namespace Vontra::StandIns {

/// A mode that hands over to another one at once, so nobody asks it for more.
class ModeToCome : public BasePlayerActor {
    Vec3 GetPlayerVelocity() const override { return {}; }
    bool IsOnGround() const override { return true; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return true; }
    void PlayerHit(float, DamageType, Vec3, Vec3) override {}
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerDie() override {}
    void PlayerStepOnJumper(Vec3) override {}
};

}  // namespace Vontra::StandIns
