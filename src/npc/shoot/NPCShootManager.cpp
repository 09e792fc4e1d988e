#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/shoot/Hittable.h"
#include "combat/shoot/ShootUtils.h"
#include "combat/universaldialing/EntityId.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/weapon/LaunchedProjectiles.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "engine/physics/Physics.h"
#include "npc/shoot/INPCShootManager.h"
#include "npc/shoot/NPCWeaponConfig.h"
#include "player/shoot/IPlayerShootManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Mission::NPC {

class NPCShootManager final : public Component, public virtual INPCShootManager {
    COMPONENT()

    static constexpr float MaxRayLength = 100;  // m

    Inject<IShootParametrs> shootParametrs;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPoolManager> poolManager;
    Inject<Physics> physics;
    Inject<Random> random;

    ShotTracerVFXParameters tracerParameters;
    ParentedVFXParameters muzzleFireVFXParameters;
    SimpleDirectedVFXParameters hitParameters;
    LaunchedProjectiles projectiles;

    static const IRangeWeapon& GunOf(const NPCWeaponConfig& config, const char* complaint) {
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(config.Weapon);
        if (!gun) throw std::logic_error(complaint);
        return *gun;
    }

    CheckAvailableShootResult IsAvailableToShoot(NPCWeaponConfig& config) override {
        constexpr double ChangeWeaponTime = 1;  // s
        const IRangeWeapon& gun = GunOf(config, "Weapon is null!");
        const double now = GetTime().Now();
        if (config.ChangeWeaponStartTime != -1 && now - config.ChangeWeaponStartTime < ChangeWeaponTime) {
            return CheckAvailableShootResult::WeaponChanging;
        }
        config.ChangeWeaponStartTime = -1;
        if (config.CartridgeAmmo <= 0 && !Recharge(config, gun, now)) return CheckAvailableShootResult::Recharge;
        const BurstParametrs& burst = config.BurstParametrs;
        if (burst.IsHaveBurst && config.ShootsCount >= burst.ShotsInBurst) {
            if (now - config.LastShootTime >= burst.DelayBetweenBursts) config.ShootsCount = 0;
            return CheckAvailableShootResult::BurstDelay;
        }
        return now - config.LastShootTime <= ShootUtils::GetAttackDelay(gun) ? CheckAvailableShootResult::ShootDelay
                                                                             : CheckAvailableShootResult::Available;
    }
    /// Whether the clip is full again.
    static bool Recharge(NPCWeaponConfig& config, const IRangeWeapon& gun, double now) {
        if (config.RechargeStartTime == -1) {
            if (config.ExistingAmmo > 0) config.RechargeStartTime = now;
            return false;
        }
        if (now - config.RechargeStartTime <= ShootUtils::GetRechargeTime(gun)) return false;
        config.CartridgeAmmo = std::min(gun.Range().cartridgeClipSize, config.ExistingAmmo);
        config.ExistingAmmo -= config.CartridgeAmmo;
        config.RechargeStartTime = -1;
        return true;
    }

    /// Past the shooter himself, once.
    std::optional<Queries::Hit> Cast(int ownerID, Vec3 from, Vec3 direction, float length) const {
        constexpr int MaxRaycastAttempts = 2;
        constexpr float Skin = 0.1f;  // m
        for (int i = 0; i < MaxRaycastAttempts; ++i) {
            const auto hit =
                physics->Raycast({from, direction}, length, {shootParametrs->GetShootLayerMask(), Triggers::Ignored});
            if (!hit || ownerID == -1 || EntityIdOf(*hit->collider) != ownerID) return hit;
            from = hit->point + direction * Skin;
        }
        return {};
    }
    bool TargetInVision(int ownerID, Vec3 shootPosition, const Object& target, Vec3 targetOffset) const override {
        constexpr float InVisionCheckAdditionalRayLength = 5;  // m
        const Vec3 way = target.Pose().Position() + targetOffset - shootPosition;
        const auto hit =
            Cast(ownerID, shootPosition, way.Normalized(), way.Length() + InVisionCheckAdditionalRayLength);
        return hit && target.IsUnder(hit->collider->Owner().Root());
    }

    void NPCShoot(int id, NPCWeaponConfig& config, Object& muzzle, Vec3 shootPosition, Vec3 direction) override {
        const IRangeWeapon& gun = GunOf(config, "NPC try shoot without range weapon");
        tracerParameters.EffectType = gun.Range().tracerType;
        const float scatter = ScatterOf(config, gun);
        for (int i = 0; i < gun.Range().bulletsCount; ++i) {
            direction += ShootUtils::GetScatterVector(scatter, direction, *random);
            Bullet(id, gun, muzzle, shootPosition, direction.Normalized());
        }
        soundManager->Play(gun.Range().shootSound, shootPosition);
        Fired(id, config, gun, muzzle, shootPosition);
    }
    float ScatterOf(const NPCWeaponConfig& config, const IRangeWeapon& gun) const {
        return ShootUtils::GetScatterValue(gun, static_cast<float>(GetTime().Now() - config.LastShootTime));
    }
    void Bullet(int id, const IRangeWeapon& gun, const Object& muzzle, Vec3 from, Vec3 direction) {
        const auto hit = Cast(id, from, direction, MaxRayLength);
        const Vec3 end = hit ? hit->point : from + direction * MaxRayLength;
        const Vec3 flight = end - muzzle.Pose().Position();
        tracerParameters.Set(muzzle.Pose().Position(), flight.Normalized(), flight.Length());
        vfxManager->EmitEffect(tracerParameters);
        if (!hit) return;
        const int hitID = EntityIdOf(*hit->collider);
        if (hitID == -1) {
            hitParameters.EffectType = shootParametrs->GetDustHitEffectType();
            hitParameters.Set(end, -direction);
            return vfxManager->PlayEffect(hitParameters);
        }
        const auto* const part = FindComponent<Hittable>(hit->collider->Owner());
        universalDialer->Dial<IHitReceiverManager>(hitID).Hit(
            hitID, id, ShootUtils::CalculateDamage(gun, part, hit->distance), gun.Values().damageType, end, direction,
            part ? part->GetBodyPartType() : BodyPartType::Body);
    }
    void Fired(int id, NPCWeaponConfig& config, const IRangeWeapon& gun, Object& muzzle, Vec3 position) {
        muzzleFireVFXParameters.Set(gun.Range().muzzleFireType, &muzzle);
        vfxManager->PlayEffect(muzzleFireVFXParameters);
        const float range = gun.Range().alarmRange;
        if (range > 0) battlefieldManager->RegisterSource(id, BfSourceType::NPCShoot, position, range);
        config.LastShootTime = GetTime().Now();
        --config.CartridgeAmmo;
        ++config.ShootsCount;
    }

    Projectile* ShootProjectile(int id, NPCWeaponConfig& config, Object& muzzle, Vec3 shootPosition,
                                Vec3 targetPosition, Vec3 targetDeltaPosition) override {
        const auto* const gun = dynamic_cast<const IRangeWeapon*>(config.Weapon);
        if (!gun || gun->Values().weaponType != WeaponType::Projectile || !gun->ProjectilePrefab()) return nullptr;
        const Vec3 start = muzzle.Pose().Position();
        auto& projectile = *poolManager->GetFromPool<Projectile>(gun->ProjectilePrefab(), start);
        float lifeTime = -1;
        if (const auto* const rocket = dynamic_cast<const Rocket*>(&projectile)) {
            const float flight = Distance(start, targetPosition) / rocket->GetSpeed();
            lifeTime = flight + Time::Step;  // it sets off in the next one, and mustn't burst before him
            targetPosition +=
                Lead(targetPosition - shootPosition, targetDeltaPosition / Time::Step, rocket->GetSpeed());
        }
        const Vec3 way = targetPosition - start;
        const Vec3 scatter = ShootUtils::GetScatterVector(ScatterOf(config, *gun), way, *random);
        projectile.Pose().SetRotation(Quat::Look((way + scatter).Normalized()));
        projectiles.Launch(projectile, {.ownerID = id,
                                        .impactDamage = gun->Values().damage,
                                        .damageType = projectile.DamageType(),
                                        .autoDestroyTime = lifeTime});
        soundManager->Play(gun->Range().shootSound, muzzle);
        Fired(id, config, *gun, muzzle, shootPosition);
        return &projectile;
    }
    /// How far the target gets until the rocket is there; nothing when it never gets there.
    static Vec3 Lead(Vec3 way, Vec3 velocity, float speed) {
        const float a = velocity.SquaredLength() - speed * speed, b = 2 * Dot(velocity, way), c = way.SquaredLength();
        const float root = b * b - 4 * a * c;
        if (a >= 0 || root < 0) return {};
        return velocity * ((-b - std::sqrt(root)) / (2 * a));
    }

    void OnStep() override { projectiles.Proceed(); }
};

}  // namespace Vontra::Zan::Mission::NPC
