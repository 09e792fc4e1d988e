#pragma once

#include "player/actors/ICurrentActorProcessor.h"

namespace Vontra {

/// The player has no mode, but may shoot.
struct FakeCurrentActorProcessor : virtual ICurrentActorProcessor {
    void ProcessNewActor(IPlayerActor&) override {}
    IPlayerActor* GetCurrentActor() const override { return nullptr; }
    IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const override { return nullptr; }
    Vec3 GetPlayerPosition() const override { return {}; }
    Quat GetPlayerRotation() const override { return {}; }
    Vec3 GetPlayerVelocity() const override { return {}; }
    Object* GetNPCTargetTransform() const override { return nullptr; }
    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsCarIDPlayer(int, bool) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    bool CurrentActorCanShoot() const override { return true; }
    bool CurrentActorCanRegenStamina() const override { return true; }
    void PlayerEnterInCollision(int, int, const Collision&) override {}
    void PlayerTriggerEnter(Collider&) override {}
    void PlayerTriggerExit(Collider&) override {}
    void PlayerStepOnJumper(Vec3) override {}
    void OnRedressFinished() override {}
    bool IsCanTeleportPlayer(Vec3, Quat, bool) const override { return false; }
    bool TeleportPlayer(Vec3, Quat, bool) override { return false; }
    void PlayerHit(float, DamageType, Vec3, Vec3) override {}
    void PlayerExplode(Vec3, DamageType, float, ForceMode) override {}
    void PlayerDie() override {}
    void PlayerResurrect() override {}
    void ProcessPlayerAnimatorIK(int) override {}
};

}  // namespace Vontra
