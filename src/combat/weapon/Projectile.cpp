#include "combat/weapon/Projectile.h"

#include "combat/universaldialing/EntityId.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"

namespace Vontra::Zan::Common::Weapon {

DEFINE_COMPONENT(Projectile)
DEFINE_COMPONENT(Grenade)
DEFINE_COMPONENT(Rocket)

Body& Projectile::GetBody() const { return *FindComponent<Body>(Owner()); }
float Projectile::Speed() const { return GetBody().Velocity().Length(); }
double Projectile::Now() const { return GetTime().Now(); }

void Projectile::Launch(const Shot& newShot) {
    GetBody().SetVelocity({});
    GetBody().SetAngularVelocity({});
    startTime = Now();
    shot = newShot;
    receivers = {shot.receiver};
}

void Projectile::Push(Vec3 launch) {
    constexpr float DotResultForAddOwnerVelocity = 0.3f;
    const Vec3 speed = shot.ownerSpeed;
    if (speed.SquaredLength() >= 1e-10f &&
        Dot(launch.Normalized(), speed.Normalized()) >= DotResultForAddOwnerVelocity) {
        launch += speed;
    }
    GetBody().AddForce(launch, ForceMode::Impulse);
}

void Projectile::ProceedOnFixedUpdate() {
    const float lifetime = shot.autoDestroyTime > 0 ? shot.autoDestroyTime : autoDestroyDelay;
    if (Now() - startTime < lifetime) return;
    shot.autoDestroyTime = -1;
    ForceOnCollisionEnter(-1, Pose().Position(), Pose().Forward());
}

void Projectile::ForceOnCollisionEnter(int id, Vec3 hitPosition, Vec3 hitDirection) {
    const auto told = receivers;  // the first one may give it back and launch it again
    for (const Ref<IProjectileCollisionReceiver>& receiver : told) {
        if (receiver) receiver->OnProjectileCollisionEnter({*this, id, hitPosition, hitDirection});
    }
}

void Projectile::OnContact(const Collision& collision) {
    if (notExplodeIfCollideProjectile && FindComponent<Projectile>(collision.other.Owner())) return;
    const CollisionPoint& point = collision.points.front();
    ForceOnCollisionEnter(EntityIdOf(collision.other), point.point, -point.normal);
}

void Grenade::Launch(const Shot& shot) {
    Projectile::Launch(shot);
    collisionTime = NotBurning;
    Push(Pose().Forward() * forwardForce + Vec3::Up() * upForce);
}

void Grenade::OnContact(const Collision& collision) {
    if (explosionDelay <= 0) return Projectile::OnContact(collision);
    if (collisionTime != NotBurning) return;
    collisionTime = Now();
    if (stickWhenCollide) GetBody().SetVelocity({});
    const auto told = Receivers();
    for (const Ref<IProjectileCollisionReceiver>& receiver : told) {
        if (receiver) receiver->GrenadeStartDelay(*this);
    }
}

void Grenade::ProceedOnFixedUpdate() {
    if (collisionTime != NotBurning && Now() - collisionTime >= explosionDelay) {
        collisionTime = NotBurning;  // before the report: it may be given back and thrown again in that
        return ForceOnCollisionEnter(-1, Pose().Position(), Pose().Forward());
    }
    Projectile::ProceedOnFixedUpdate();
}

void Rocket::Launch(const Shot& shot) {
    Projectile::Launch(shot);
    GetBody().SetGravity(false);
    Push(Pose().Forward() * speed);
}

}  // namespace Vontra::Zan::Common::Weapon
