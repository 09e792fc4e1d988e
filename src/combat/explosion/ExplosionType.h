#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::Explosion {

ENUM(ExplosionType, Grenade = 0, Car = 1, Aerostat = 2, NPCLauncherRocket = 3, RedBarrel = 4, ImpactLanding = 5,
     ExplosiveBullet = 6, HeavyImpactBullet = 7, VacuumBullet = 8, GrenadeForGhettoBoss = 9, GrenadeForEliteBoss = 10)

}  // namespace Vontra::Zan::Mission::Explosion

namespace Vontra {
using Zan::Mission::Explosion::ExplosionType;
}
