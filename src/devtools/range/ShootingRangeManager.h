#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/weaponmodifications/IWeaponModsManager.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "npc/shoot/INPCShootManager.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "player/inventory/WeaponCalculator.h"
#include "services/stats/IStatsManager.h"

namespace Vontra::Zan::Common::Weapon::ShootingRange {

enum class OwnerWeaponType { Player, Vehicle, NPC };

/// Fires a weapon at the world's origin as the player, a vehicle or somebody else would, and counts what arrives there.
/// Whoever plays the player's hands on the range sets the three actions.
class ShootingRangeManager final : public Component,
                                   public virtual IHitReceiverManager,
                                   public virtual IExplodableManager,
                                   public virtual IBean {
    DECLARE_COMPONENT()

    Ref<Object> FIELD(defaultMuzzle);  ///< for weapons whose model has none

    Inject<INPCShootManager> npcShootManager;
    Inject<IPoolManager> poolManager;
    WeaponCalculator calculator;

public:
    std::function<void(float)> playerShootAction;  ///< 1: he pulls the trigger, 0: he lets it go
    std::function<void(const IWeapon&)> changeWeaponAction;
    std::function<void(Object& muzzle)> changeWeaponModelAction;

    void SetCurrentWeapon(const IWeapon& weapon, OwnerWeaponType owner);
    /// As its owner has it.
    const IWeapon* GetCurrentWeapon() const { return currentWeapon; }
    void SetRange(float newRange) { range = newRange; }  ///< m, from the muzzle to the target
    Object& GetMuzzle() const { return placedWeaponMuzzle ? *placedWeaponMuzzle : *defaultMuzzle; }

    static constexpr float NoLimit = -1;
    /// Until so many seconds have passed, or so many shots have hit: a clip of them, if that is asked for.
    void StartShoot(float shootTime, bool shootCartridge, int shootCount);
    void StopShoot();

    void ResetResult();
    float GetResultedDamage() const { return resultedDamage; }
    int GetResulterShootCount() const { return static_cast<int>(hitPositions.size()); }  ///< that have hit
    const std::vector<Vec3>& GetHitPositions() const { return hitPositions; }
    float GetShootTime() const;  ///< s

private:
    static constexpr double Never = -1;

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override;
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return true; }
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override;
    bool NeedDefferedExplodeDamage() const override { return false; }
    bool IsContainsID(int) const override { return true; }

    void OnStep() override;
    void OnAfterFrame() override;
    void PlaceWeaponOnPosition();
    void ShootAsNPC();
    const IRangeWeapon* Gun() const { return dynamic_cast<const IRangeWeapon*>(currentWeapon); }

    const IWeapon* currentWeapon = nullptr;
    std::unique_ptr<ResultingWeapon> playersWeapon;
    NPCWeaponConfig currentNPCWeaponConfig;
    Ref<Object> placedWeaponModel, placedWeaponMuzzle;
    OwnerWeaponType weaponOwnerType = OwnerWeaponType::Player;
    float range = 0;  // m

    float resultedDamage = 0;
    std::vector<Vec3> hitPositions;
    double startShootTime = Never, stopShootTime = Never;  // s of game time
    float targetShootingTime = NoLimit;                    // s
    int targetShootCount = -1;
    bool npcShootInput = false;
};

}  // namespace Vontra::Zan::Common::Weapon::ShootingRange
