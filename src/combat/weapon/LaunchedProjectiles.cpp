#include "combat/weapon/LaunchedProjectiles.h"

#include <algorithm>

#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"

namespace Vontra::Zan::Common::Weapon {

void LaunchedProjectiles::Launch(Projectile& projectile, Projectile::Shot shot) {
    shot.receiver = this;
    projectile.Launch(shot);
    projectiles.emplace_back(&projectile);
}

void LaunchedProjectiles::Proceed() {
    const auto flying = projectiles;  // whoever hits leaves them
    for (const Ref<Projectile>& projectile : flying) {
        if (projectile) projectile->ProceedOnFixedUpdate();
    }
}

void LaunchedProjectiles::OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) {
    Projectile& projectile = result.projectile;
    const auto own = std::ranges::find_if(projectiles, [&](const auto& each) { return each.Is(&projectile); });
    if (own == projectiles.end()) return;
    const int owner = projectile.OwnerID(), hit = result.ShootedHittableID;
    const auto explosion = projectile.ExplosionType();
    const auto voidZone = projectile.VoidZoneType();
    const float voidZoneRadius = projectile.VoidZoneRadius(), damage = projectile.ImpactDamage();
    const auto damageType = projectile.DamageType();
    projectiles.erase(own);
    poolManager->ReturnToPool(&projectile);
    if (hit != -1 && owner != -1) {
        if (explosion == ExplosionType::Aerostat) {
            universalDialer->Dial<IAerostatAttacherManager>(hit).AttachAerostat(hit, result.HitPosition);
        } else {
            universalDialer->Dial<IHitReceiverManager>(hit).Hit(hit, owner, damage, damageType, result.HitPosition,
                                                                result.ShootDirection, BodyPartType::Body);
        }
    }
    explosionManager->InitExplosion(owner, explosion, result.HitPosition);
    voidZoneManager->CreateRoundVoidZone(owner, voidZone, result.HitPosition, voidZoneRadius);
}

}  // namespace Vontra::Zan::Common::Weapon
