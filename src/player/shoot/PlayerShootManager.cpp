#include <algorithm>
#include <array>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/shoot/Hittable.h"
#include "combat/shoot/ShootUtils.h"
#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/LaunchedProjectiles.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/objects/World.h"
#include "npc/camp/ICampManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/input/IInputManager.h"
#include "player/inventory/IInventoryManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "player/shoot/FireSlot.h"
#include "player/shoot/IPlayerShootManager.h"
#include "player/shoot/ShotTracer.h"
#include "services/achievements/IAchievementManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "ui/hud/IDefaultUIController.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::PlayerShoot {

class PlayerShootManager final : public Component,
                                 public virtual IPlayerShootManager,
                                 public virtual IShootParametrs,
                                 public virtual IPostResolved {
    COMPONENT()

    LayerMask FIELD(shootLayerMask);
    std::string FIELD(dustHitEffectType, VisualEffectType::HitDust, "VisualEffect");
    float FIELD(ricochetDistance, 30, "m");

    Inject<IInventoryManager> inventoryManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInputManager> inputManager;
    Inject<IWaterManager> waterManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IExplosionManager> explosionManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPoliceManager> policeManager;
    Inject<ICampManager> campManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IPoolManager> poolManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IDefaultUIController> defaultUIController;
    Inject<Physics> physics;
    Inject<Random> random;

    ShotTracer tracer;
    std::array<FireSlot, 2> slots;  // the hand or the main guns, the second ones
    std::array<bool, 2> shootInputs{};
    bool isVehicleArmed = false;  // the first slot has a vehicle's gun
    bool isAimed = true;
    int shootSoundID = ISoundManager::NoPlayback;  // of what sprays
    float lastScatterValue = 0;
    std::vector<ShotResult> resultsCache;
    LaunchedProjectiles projectiles;
    SimpleDirectedVFXParameters hitParameters;

    /// The first model of a weapon comes from the player.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPlayerManager, IInventoryManager, IInputManager>();
    }
    void PostResolved() override {
        tracer.SetLayers(shootLayerMask);
        hitParameters.EffectType = dustHitEffectType;
        TakeHandWeapon(inventoryManager->GetCurrentWeapon());
        inventoryManager->AddListener<ChangeCurrentWeaponEvent>(On<&PlayerShootManager::OnWeaponChanged>(this));
        playerManager->AddListener<PlayerChangeWeaponModelEvent>(On<&PlayerShootManager::OnModelChanged>(this));
        inputManager->SubscribeToInputEvent(InputType::Shoot, On<&PlayerShootManager::OnShoot>(this));
        inputManager->SubscribeToInputEvent(InputType::Fire2, On<&PlayerShootManager::OnFire2>(this));
    }
    void OnShoot(float value) { shootInputs[0] = value > 0; }
    void OnFire2(float value) { shootInputs[1] = value > 0; }

    // What is in the slots.
    void OnWeaponChanged(const InventoryEventParametrs& parametrs) {
        if (!isVehicleArmed) TakeHandWeapon(parametrs.WeaponParametrs.NewCurrentWeapon);
    }
    void TakeHandWeapon(const IWeapon* weapon) {
        Object* const muzzle = playerManager->GetCurrentPlayerPresenter().GetMuzzleTransform();
        Fill(0, weapon, muzzle ? std::vector<Object*>{muzzle} : std::vector<Object*>());
    }
    void OnModelChanged(const PlayerEventParametrs& parametrs) {
        if (isVehicleArmed || !slots[0].weapon) return;
        const MuzzleEventParametrs& model = parametrs.MuzzleParametrs;
        slots[0].muzzles.assign(model.NewMuzzle ? 1 : 0, Ref<Object>(model.NewMuzzle));
        slots[0].subShoot.Set(slots[0].weapon->Range().subShootVFXType, model.SubShootVFXPoint);
    }
    void Fill(int slot, const IWeapon* weapon, const std::vector<Object*>& muzzles) {
        StopLoop();
        slots.at(static_cast<size_t>(slot)).Fill(dynamic_cast<const IRangeWeapon*>(weapon), muzzles);
    }
    void EquipSlotWeapon(const IWeapon* newSlotWeapon, const std::vector<Object*>& muzzles, int slotNumber) override {
        if (slotNumber < 0 || slotNumber >= static_cast<int>(slots.size())) return;
        if (slotNumber == 0) isVehicleArmed = true;
        Fill(slotNumber, newSlotWeapon, muzzles);
    }
    void UnequipAllVehicleSlotWeapon() override {
        tracer.UnboundAngels();
        isAimed = true;
        isVehicleArmed = false;
        Fill(1, nullptr, {});
        TakeHandWeapon(inventoryManager->GetCurrentWeapon());
    }

    bool IsShooting() const override { return slots[0].needShoot; }
    void SetBoundAngels(float xMaxAngle, float yMaxAngle) override { tracer.SetBoundAngels(xMaxAngle, yMaxAngle); }
    void SetBoundVolume(const Bounds& innerShooterBounds) override { tracer.SetBoundVolume(&innerShooterBounds); }
    void ResetBoundVolume() override { tracer.SetBoundVolume(nullptr); }
    void SetAimShoot(bool stat) override { isAimed = stat; }
    const std::string& GetDustHitEffectType() const override { return dustHitEffectType; }
    LayerMask GetShootLayerMask() const override { return shootLayerMask; }

    void OnFrame() override {
        constexpr float CrosshairScatterMultiplier = 4;
        const float scatter = slots[0].weapon ? ScatterOf(slots[0]) : 0;
        if (std::exchange(lastScatterValue, scatter) != scatter) {
            defaultUIController->SetCrosshairScatter(scatter * CrosshairScatterMultiplier);
        }
    }
    float ScatterOf(const FireSlot& slot) const {
        return ShootUtils::GetScatterValue(*slot.weapon, slot.TimeSinceShot(GetTime().Now()));
    }

    void OnStep() override {
        for (size_t i = 0; i < slots.size(); ++i) {
            if (slots[i].weapon) ControlFire(slots[i], shootInputs[i]);
        }
        projectiles.Proceed();
    }
    void ControlFire(FireSlot& slot, bool isPulled) {
        constexpr float PercentForCancelShoot = 1.2f;
        if (isPulled) {
            slot.needShoot = true;
        } else if (!slot.needShoot) {
            slot.throwUpDelayTimer = 0;
            if (slot.weapon->Values().weaponType == WeaponType::Thrower) StopLoop();
            return;
        }
        slot.throwUpDelayTimer += GetTime().Delta();
        const float delay = slot.weapon->Range().throwUpDelay;
        if (slot.throwUpDelayTimer < delay) return;
        if (!isPulled && slot.throwUpDelayTimer > delay * PercentForCancelShoot) {
            slot.needShoot = false;
        } else if (CanShoot(slot)) {
            Shoot(slot);
            slot.needShoot = false;
        }
    }
    bool CanShoot(const FireSlot& slot) const {
        return inventoryManager->IsAvailableToShoot() &&
               slot.TimeSinceShot(GetTime().Now()) >= ShootUtils::GetAttackDelay(*slot.weapon) &&
               playerManager->IsAlive() && currentActorProcessor->CurrentActorCanShoot() &&
               (slot.weapon->Values().canShootUnderwater ||
                !waterManager->GetWaterInteraction(playerManager->GetPlayerPosition()).IsDeep());
    }
    void Shoot(FireSlot& slot) {
        switch (slot.weapon->Values().weaponType) {
            case WeaponType::Range:
                return SimpleShot(slot);
            case WeaponType::Projectile:
                return ShootProjectile(slot);
            case WeaponType::Thrower:
                return ThrowerShoot(slot);
            default:
                return;
        }
    }
    void StopLoop() {
        if (shootSoundID == ISoundManager::NoPlayback) return;
        soundManager->Stop(std::exchange(shootSoundID, ISoundManager::NoPlayback));
    }

    // Bullets. What they hit may end a quest, which takes its weapon back.
    void SimpleShot(FireSlot& slot) {
        const IRangeWeapon& weapon = *slot.weapon;
        ShotResult aim;
        Vec3 hitPosition;
        for (const Ref<Object>& muzzle : std::vector(slot.muzzles)) {
            if (!muzzle) continue;
            const Vec3 start = muzzle->Pose().Position();
            aim = tracer.Aim(*muzzle);
            hitPosition = start + aim.ShootDirection;
            MultiShot(slot, start, aim.ShootDirection);
            soundManager->Play(weapon.Range().shootSound, start);
            if (slot.weapon != &weapon) return;
            FlashAt(slot, *muzzle);
            inventoryManager->DecreaseAmmo();
        }
        if (slot.muzzles.empty()) return;
        RaiseEvent<PlayerShootEvent>({hitPosition, 0});
        vfxManager->EmitEffect(slot.subShoot);
        slot.Shot(GetTime().Now());
        ReportShooting(*slot.weapon);
        RegisterHit(aim.HitPosition);
        achievementManager->SendEvent(AchievementType::ShootGun, 1);
    }
    void FlashAt(FireSlot& slot, Object& muzzle) {
        slot.muzzleFire.Set(slot.weapon->Range().muzzleFireType, &muzzle);
        vfxManager->PlayEffect(slot.muzzleFire);
    }
    /// People hear it, and the police mind.
    void ReportShooting(const IRangeWeapon& weapon) {
        const Vec3 position = playerManager->GetPlayerPosition();
        const int id = playerManager->GetPlayerID();
        if (!campManager->IsPlayerFightInCamp()) {
            policeManager->PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, position);
        }
        const float range = weapon.Range().alarmRange;
        if (range > 0) battlefieldManager->RegisterSource(id, BfSourceType::PlayerShoot, position, range);
    }
    void RegisterHit(Vec3 point) {
        constexpr float PlayerShootHitBfRadius = 2;  // m
        battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerShootHit, point,
                                           PlayerShootHitBfRadius);
    }

    void MultiShot(FireSlot& slot, Vec3 start, Vec3 way) {
        resultsCache.clear();
        for (int i = 0; i < slot.weapon->Range().bulletsCount; ++i) {
            const ShotResult first = SingleShot(slot, start, way, ShotTracer::MaxRayLength, ShotTracer::Start::Behind);
            Ricochet(slot, first);
            ChainShot(slot, first);
        }
        const IRangeWeapon& weapon = *slot.weapon;
        std::vector<ShotResult> landed;  // keeps its memory; what lands may set off more shots
        landed.swap(resultsCache);
        for (const ShotResult& result : landed) {
            if (!result.Missed) OnShotLanded(weapon, result);
        }
        resultsCache.swap(landed);
    }
    ShotResult SingleShot(FireSlot& slot, Vec3 position, Vec3 way, float distance, ShotTracer::Start from) {
        const Vec3 direction = way.Normalized();
        const Vec3 scattered = direction + ShootUtils::GetScatterVector(ScatterOf(slot), direction, *random);
        const ShotResult result = tracer.Trace(position, scattered * distance, from);
        const Vec3 flight = result.HitPosition - position;
        slot.tracer.Set(position, flight.Normalized(), flight.Length());
        vfxManager->EmitEffect(slot.tracer);
        resultsCache.push_back(result);
        return result;
    }
    void Ricochet(FireSlot& slot, ShotResult previous) {
        for (int i = 0; i < slot.weapon->Modifications().ricochetCount && !previous.Missed; ++i) {
            const Vec3 way = previous.ShootDirection, normal = previous.SurfaceNormal;
            previous = SingleShot(slot, previous.HitPosition, way - normal * (2 * Dot(way, normal)), ricochetDistance,
                                  ShotTracer::Start::There);
        }
    }
    void ChainShot(FireSlot& slot, ShotResult previous) {
        std::vector<int> hitAlready;
        for (int i = 0; i < slot.weapon->Modifications().chainShotCount && !previous.Missed; ++i) {
            if (previous.ShootedHittableID != -1) hitAlready.push_back(previous.ShootedHittableID);
            const Hittable* const next =
                NextInChain(previous.HitPosition, slot.weapon->Modifications().chainShotRange, hitAlready);
            if (!next) return;
            previous = SingleShot(slot, previous.HitPosition, next->RandomHitPosition() - previous.HitPosition,
                                  ShotTracer::MaxRayLength, ShotTracer::Start::There);
        }
    }
    /// Somebody nearby who hasn't got any yet, or null.
    const Hittable* NextInChain(Vec3 point, float range, const std::vector<int>& hitAlready) {
        constexpr int Most = 100;
        struct Target {
            int id;
            const Hittable* hittable;
        };
        std::vector<Target> targets;
        for (const Collider* const collider : physics->Overlap(Sphere{point, range}, shootLayerMask, Most)) {
            const auto* const hittable = FindComponent<Hittable>(collider->Owner());
            const int id = EntityIdOf(*collider);
            if (!hittable || id == -1 || id == playerManager->GetPlayerID()) continue;
            const bool isKnown = std::ranges::find(hitAlready, id) != hitAlready.end() ||
                                 std::ranges::find(targets, id, &Target::id) != targets.end();
            if (!isKnown) targets.push_back({id, hittable});
        }
        return targets.empty()
                   ? nullptr
                   : targets[static_cast<size_t>(random->Range(0, static_cast<int>(targets.size())))].hittable;
    }
    bool Chance(int percent) { return random->Range(0, 100) < percent; }

    void OnShotLanded(const IRangeWeapon& weapon, const ShotResult& result) {
        const AttackModifications& modifications = weapon.Modifications();
        if (Chance(modifications.explosiveBulletChance)) {
            explosionManager->InitExplosion(playerManager->GetPlayerID(), modifications.explosiveBulletType,
                                            result.HitPosition);
        }
        if (result.ShootedHittableID == -1) return ShowDust(result.HitPosition, -result.ShootDirection);
        const bool isCritical = Chance(weapon.Values().critChance);
        const float damage = DamageOf(weapon, result) * (isCritical ? weapon.Values().critRate : 1);
        IHitReceiverManager& receiver = Hit(weapon, result, damage);
        if (receiver.IsHitTargetLivelyAndNotDead(result.ShootedHittableID, result.HitPosition, result.ShootDirection)) {
            defaultUIController->ActivateHitMark(isCritical);
            soundManager->Play(isCritical ? "Hit/CriticalHitMark" : "Hit/HitMark");
        }
        if (BodyPartOf(result) == BodyPartType::Head) achievementManager->SendEvent(AchievementType::Headshot, 1);
    }
    static float DamageOf(const IRangeWeapon& weapon, const ShotResult& result) {
        return ShootUtils::CalculateDamage(weapon, result.ShootedHittable.Get(), result.RayLength);
    }
    static BodyPartType BodyPartOf(const ShotResult& result) {
        return result.ShootedHittable ? result.ShootedHittable->GetBodyPartType() : BodyPartType::Body;
    }
    IHitReceiverManager& Hit(const IRangeWeapon& weapon, const ShotResult& result, float damage) {
        const int id = result.ShootedHittableID;
        auto& receiver = universalDialer->Dial<IHitReceiverManager>(id);
        receiver.Hit(id, playerManager->GetPlayerID(), damage, weapon.Values().damageType, result.HitPosition,
                     result.ShootDirection, BodyPartOf(result));
        return receiver;
    }
    void ShowDust(Vec3 position, Vec3 direction) {
        hitParameters.Set(position, direction);
        vfxManager->PlayEffect(hitParameters);
    }

    // Flames.
    void ThrowerShoot(FireSlot& slot) {
        const IRangeWeapon& weapon = *slot.weapon;
        Vec3 hitPosition;
        for (const Ref<Object>& muzzle : std::vector(slot.muzzles)) {
            if (!muzzle) continue;
            const Vec3 start = muzzle->Pose().Position();
            for (int i = 0; i < weapon.Range().bulletsCount; ++i) {
                const ShotResult result = tracer.Aim(*muzzle);
                hitPosition = result.HitPosition;
                Spray(weapon, result, start);
                if (slot.weapon != &weapon) return;
                const Vec3 flight = hitPosition - start;
                slot.tracer.Set(start, flight.Normalized(), flight.Length());
                vfxManager->EmitEffect(slot.tracer);
                FlashAt(slot, *muzzle);
            }
            if (shootSoundID == ISoundManager::NoPlayback) {
                shootSoundID = soundManager->Play(slot.weapon->Range().shootSound, *muzzle);
            }
            RaiseEvent<PlayerShootEvent>({hitPosition, 0});
            inventoryManager->DecreaseAmmo();
        }
        vfxManager->EmitEffect(slot.subShoot);
        slot.Shot(GetTime().Now());
        RegisterHit(hitPosition);
        const float range = slot.weapon->Range().alarmRange;
        if (range > 0) {
            battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerShoot,
                                               playerManager->GetPlayerPosition(), range);
        }
    }
    void Spray(const IRangeWeapon& weapon, const ShotResult& result, Vec3 start) {
        if (result.ShootedHittableID != -1) {
            Hit(weapon, result, DamageOf(weapon, result));
            statusEffectManager->AddStatus(weapon.Range().statusEffectType, result.ShootedHittableID,
                                           playerManager->GetPlayerID());
            return;
        }
        if (!campManager->IsPlayerFightInCamp()) {
            policeManager->PlayerCreateCriminal(Criminal::RangeHitEmpty, -1, playerManager->GetPlayerPosition());
        }
        if (!result.Missed) ShowDust(result.HitPosition, start - result.HitPosition);
    }

    // Grenades and rockets.
    void ShootProjectile(FireSlot& slot) {
        const IRangeWeapon& weapon = *slot.weapon;
        if (!weapon.ProjectilePrefab()) return;
        for (const Ref<Object>& muzzle : std::vector(slot.muzzles)) {
            if (!muzzle) continue;
            const Transform& place = muzzle->Pose();
            const Vec3 start = place.Position();
            const Vec3 ahead = place.Forward();
            const Vec3 scattered = ahead + ShootUtils::GetScatterVector(ScatterOf(slot), ahead, *random);
            const ShotResult aim =
                isAimed ? tracer.Aim(*muzzle) : tracer.Trace(start, scattered * ShotTracer::MaxRayLength);
            const Vec3 way = aim.HitPosition - start;
            auto* const projectile =
                poolManager->GetFromPool<Projectile>(weapon.ProjectilePrefab(), start, Quat::Look(way.Normalized()));
            projectiles.Launch(*projectile, {.ownerID = playerManager->GetPlayerID(),
                                             .impactDamage = weapon.Values().damage,
                                             .damageType = weapon.Values().damageType,
                                             .ownerSpeed = playerManager->GetPlayerVelocity()});
            soundManager->Play(weapon.Range().shootSound, *muzzle);
            FlashAt(slot, *muzzle);
            vfxManager->PlayEffect(slot.subShoot);
            RaiseEvent<PlayerShootEvent>({aim.HitPosition, weapon.RecoilForce()});
            inventoryManager->DecreaseAmmo();
            // Someone stands closer than the gun is long; or it meets something in its first step, in which it hears
            // nothing.
            const float firstStep = projectile->Speed() * GetTime().Delta();
            if (place.PointToLocal(aim.HitPosition).z < firstStep) {
                projectile->ForceOnCollisionEnter(aim.ShootedHittableID, aim.HitPosition, way);
                if (slot.weapon != &weapon) return;
            }
        }
        slot.Shot(GetTime().Now());
        ReportShooting(weapon);
        achievementManager->SendEvent(AchievementType::ShootProjectile, 1);
    }
};

}  // namespace Vontra::Zan::Mission::PlayerShoot
