#pragma once

#include <vector>

#include "combat/explosion/ExplosionType.h"
#include "combat/universaldialing/DamageType.h"
#include "combat/voidzone/VoidZoneType.h"
#include "core/Manager.h"
#include "engine/physics/Collision.h"

namespace engine {
class Body;
}

namespace Vontra::Zan::Common::Weapon {

class Grenade;
class Projectile;

struct ProjectileCollisionEnterResult {
    Weapon::Projectile& projectile;
    int ShootedHittableID = -1;  ///< -1: nothing with an id
    Vec3 HitPosition, ShootDirection;
};

/// Who has launched it. He does what its end does, and gives it back to its pool.
class IProjectileCollisionReceiver {
public:
    virtual ~IProjectileCollisionReceiver() = default;
    /// Its fuse burns.
    virtual void GrenadeStartDelay(Grenade& grenade) = 0;
    virtual void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) = 0;
};

/// Something that flies and then hits. It is lent by a pool; whoever launches it calls ProceedOnFixedUpdate each step.
class Projectile : public Component, public ContactReceiver {
    DECLARE_COMPONENT()
public:
    struct Shot {
        IProjectileCollisionReceiver* receiver = nullptr;
        int ownerID = -1;
        float impactDamage = 0;
        ::Vontra::DamageType damageType{};
        Vec3 ownerSpeed;             ///< m/s
        float autoDestroyTime = -1;  ///< s; -1: as its template says
    };
    virtual void Launch(const Shot& shot);
    virtual void ProceedOnFixedUpdate();
    /// What the shooter has found out himself.
    void ForceOnCollisionEnter(int id, Vec3 hitPosition, Vec3 hitDirection);
    void AddReceiver(IProjectileCollisionReceiver& receiver) { receivers.emplace_back(&receiver); }

    int OwnerID() const { return shot.ownerID; }
    float ImpactDamage() const { return shot.impactDamage; }
    float Speed() const;  ///< m/s
    ::Vontra::DamageType DamageType() const { return shot.damageType; }
    ::Vontra::ExplosionType ExplosionType() const { return type; }
    ::Vontra::VoidZoneType VoidZoneType() const { return voidZoneType; }
    float VoidZoneRadius() const { return voidZoneRadius; }

protected:
    void OnContact(const Collision& collision) override;
    /// Who runs that way throws farther.
    void Push(Vec3 launch);
    Body& GetBody() const;
    double Now() const;
    const std::vector<Ref<IProjectileCollisionReceiver>>& Receivers() const { return receivers; }

private:
    float FIELD(autoDestroyDelay, 15, "s", {0, 1e3});
    ::Vontra::ExplosionType FIELD_AS(type, "explosion");
    ::Vontra::VoidZoneType FIELD(voidZoneType);
    float FIELD(voidZoneRadius, 0, "m", {0, 100});
    bool FIELD(notExplodeIfCollideProjectile);

    Shot shot;
    double startTime = 0;
    std::vector<Ref<IProjectileCollisionReceiver>> receivers;
};

class Grenade final : public Projectile {
    DECLARE_COMPONENT()
public:
    void Launch(const Shot& shot) override;
    void ProceedOnFixedUpdate() override;
    const std::string& DelaySound() const { return delaySound; }
    const std::string& DelayEffect() const { return delayEffect; }

private:
    void OnContact(const Collision& collision) override;

    float FIELD(upForce, 3, "N s");
    float FIELD(forwardForce, 10, "N s");
    float FIELD(explosionDelay, 0, "s", {0, 100});  ///< from its first bump on; 0: it goes off at once
    bool FIELD(stickWhenCollide);
    std::string FIELD(delaySound, "None", "SoundTypes");
    std::string FIELD(delayEffect, "None", "VisualEffect");

    static constexpr double NotBurning = -1;
    double collisionTime = NotBurning;
};

class Rocket final : public Projectile {
    DECLARE_COMPONENT()
public:
    void Launch(const Shot& shot) override;
    float GetSpeed() const { return speed; }

private:
    float FIELD(speed, 30, "N s", {0, 1e4});
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
