#pragma once

#include <string>

#include "core/Names.h"
#include "engine/data/Describe.h"

namespace Vontra::Zan::Common::Weapon {
struct WeaponInfo;
}

namespace Vontra::Zan::Mission::Inventory {

/// A weapon that a quest lends.
struct QuestWeaponStuff {
    std::string FIELD(WeaponName, "", "Weapon");
    bool FIELD(IsFullUpgraded);
    bool FIELD(IsInfiniteAmmo);
    const Zan::Common::Weapon::WeaponInfo* WeaponInfo = nullptr;  ///< set by the inventory
};

}  // namespace Vontra::Zan::Mission::Inventory

namespace Vontra {
using namespace Zan::Mission::Inventory;
}
