#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common::Weapon {

/// The player carries one weapon in each. Their order is that of the weapon wheel.
ENUM(WeaponSlot, Fist = 0, Melee = 100, Pistol = 200, Shotgun = 300, SubMachineGun = 400, Rifle = 500, MachineGun = 600,
     Launcher = 700)

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using Zan::Common::Weapon::WeaponSlot;
}
