#pragma once

#include "combat/explosion/IExplosionManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneManager.h"
#include "combat/weapon/Projectile.h"
#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"

namespace Vontra::Zan::Common::Weapon {

/// What the bean that holds this has launched. Whatever one of them meets is struck, and then it explodes.
class LaunchedProjectiles final : public Tracked, public IProjectileCollisionReceiver {
public:
    /// It has just been lent. The receiver of the shot is set here.
    void Launch(Projectile& projectile, Projectile::Shot shot);
    /// Each physics step.
    void Proceed();

private:
    void GrenadeStartDelay(Grenade&) override {}
    void OnProjectileCollisionEnter(const ProjectileCollisionEnterResult& result) override;

    Inject<IPoolManager> poolManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IExplosionManager> explosionManager;
    Inject<IVoidZoneManager> voidZoneManager;

    std::vector<Ref<Projectile>> projectiles;
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
