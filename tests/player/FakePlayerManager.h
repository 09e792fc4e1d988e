#pragma once

#include <stdexcept>

#include "engine/base/Tracked.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra {

/// A player who stands still; tests tell how he is.
class FakePlayerManager : public Tracked, public virtual IPlayerManager {
public:
    bool isAlive = true;
    float hp = 100, armor = 0, stamina = 100;
    Vec3 position, velocity;
    std::string news;  ///< what was done to him
    bool isHpFrozen = false;
    IPlayerPresenter* presenter = nullptr;

    using IEventController<PlayerEvent, PlayerEventParametrs>::RaiseEvent;

    int GetPlayerID() const override { return 1; }
    bool IsContainsID(int id) const override { return id == 1; }
    bool IsAlive() const override { return isAlive; }
    Vec3 GetPlayerPosition() const override { return position; }
    Vec3 GetPlayerVelocity() const override { return velocity; }
    Object* GetNPCTargetTransform() const override { return nullptr; }
    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsAttacking() const override { return false; }
    bool IsCarIDPlayer(int, bool) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    void SetCarRemovableInactiveSector(int, bool) override {}
    bool IsCanTeleportPlayer(Vec3, Quat, bool) const override { return true; }
    bool TeleportPlayer(Vec3 target, Quat, bool) override {
        position = target;
        return true;
    }

    float GetPlayerHP() const override { return hp; }
    float GetPlayerMaxHP() const override { return 100; }
    float GetPlayerArmor() const override { return armor; }
    float GetPlayerMaxArmor() const override { return 100; }
    float GetPlayerStamina() const override { return stamina; }
    float GetPlayerMaxStamina() const override { return 100; }
    float GetPlayerPower() const override { return 1; }
    void HealPlayer(float amount) override { hp += amount; }
    void AddArmor(float amount) override { armor += amount; }
    void FreezeHp(bool status) override { isHpFrozen = status; }
    bool IsHpFrozen() const override { return isHpFrozen; }
    void FreezeStamina(bool) override {}
    bool IsEnoughStaminaForAction(StaminaActionType) const override { return stamina > 0; }
    void ConfirmStaminaAction(StaminaActionType) override { news += "exerts himself "; }
    bool IsExhausted() const override { return stamina <= 0; }
    void CallDie() override { isAlive = false; }
    void Resurrect() override { isAlive = true; }

    void SpawnPlayerOnTransform(const Object&) override {}
    IPlayerPresenter& GetCurrentPlayerPresenter() const override {
        return presenter ? *presenter : throw std::logic_error("he has no body");
    }
    IPlayerPresenter& ChangePlayerPresenter(const std::type_info&) override { return GetCurrentPlayerPresenter(); }
    void PresenterEnterInTrigger(Collider&) override {}
    void PresenterExitFromTrigger(Collider&) override {}
    void DressPlayerModel() override {}
    void PresenterRedress() override {}
    void SetCurrentWeaponModel() override {}
    std::string GetCurrentWeaponName() const override { return {}; }
    void ApplyGodModeEffect() override {}
    LayerMask GetGroundedLayerMask() const override { return LayerMask::Visible(); }

    void Hit(int, int, float damage, DamageType, Vec3, Vec3, BodyPartType) override { hp -= damage; }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return isAlive; }
    void CollisionEnter(int, int, const Collision&) override {}
    void Explode(int, int, Vec3, Vec3, float damage, DamageType, float, ForceMode) override { hp -= damage; }
    bool NeedDefferedExplodeDamage() const override { return false; }
    void HitMelee(int, int, float damage, Vec3, Vec3, DamageType) override { hp -= damage; }
    void ApplyJumperForce(int, Vec3) override {}
    void HitByVoidZone(int, int, float damage, DamageType, Vec3, bool, Vec3) override { hp -= damage; }
};

}  // namespace Vontra
