#pragma once

#include <string>

#include "engine/base/Tracked.h"
#include "player/actors/IPlayerActor.h"

namespace Vontra {

/// A mode of the player in which nothing happens.
class FakePlayerActor : public Tracked, public virtual IPlayerActor {
public:
    Vec3 position;
    std::string news;  ///< what it was told

    void Play() override { news += "play "; }
    bool IsStopped() const override { return false; }
    void ProcessUpdate() override {}
    void ProcessFixedUpdate() override {}
    void ProcessLateUpdate() override {}
    void OnPlayerCollisionEnter(int, int, const Collision&) override { news += "bump "; }
    void OnPlayerTriggerEnter(Collider&) override { news += "enter "; }
    void OnPlayerTriggerExit(Collider&) override { news += "exit "; }
    Vec3 GetPlayerPosition() const override { return position; }
    Quat GetPlayerRotation() const override { return {}; }
    Vec3 GetPlayerVelocity() const override { return {}; }
    bool IsOnGround() const override { return true; }
    Object* GetNPCTargetTransform() const override { return nullptr; }
    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool IsCanShoot() const override { return true; }
    bool IsCanRegenStamina() const override { return true; }
    std::optional<float> IsHaveSpecificPlayerPower() const override { return {}; }
    bool IsCanTeleportPlayer(Vec3, Quat, bool) const override { return true; }
    bool TeleportPlayer(Vec3 pos, Quat, bool) override {
        position = pos;
        return true;
    }
    void PlayerHit(float, DamageType, Vec3, Vec3) override { news += "hit "; }
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override { news += "thrown "; }
    void PlayerDie() override { news += "die "; }
    void PlayerResurrect() override { news += "back "; }
    void ProcessPlayerAnimatorIK(int) override {}
    void PlayerStepOnJumper(Vec3) override { news += "jumper "; }
    void OnRedressFinished() override { news += "dressed "; }
};

}  // namespace Vontra
