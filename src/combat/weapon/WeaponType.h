#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common::Weapon {

/// Strikes, shoots at once, launches something that flies, or sprays.
ENUM(WeaponType, Melee = 0, Range = 10, Projectile = 20, Thrower = 30)

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
