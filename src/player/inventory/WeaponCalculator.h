#pragma once

#include <memory>

#include "core/container/Inject.h"
#include "player/inventory/ResultingWeapon.h"

namespace Vontra::Zan::Global::Stats {
class IStatsManager;
}
namespace Vontra::Zan::Common::WeaponModifications {
class IWeaponModsManager;
}

namespace Vontra::Zan::Mission::Inventory {

/// Works out what a weapon is in the player's hands.
class WeaponCalculator {
public:
    /// `fullUpgrade`: as if he had bought all its levels.
    std::unique_ptr<ResultingWeapon> CalculateWeapon(const WeaponInfo& weaponInfo, bool fullUpgrade);
    /// Once more, since he has got better or worse at it.
    void Recalculate(ResultingWeapon& weapon, bool fullUpgrade);

private:
    void ScaleByStats(RangedResultingWeapon& weapon) const;

    Inject<Global::Stats::IStatsManager> statsManager;
    Inject<Zan::Common::WeaponModifications::IWeaponModsManager> weaponModsManager;
};

}  // namespace Vontra::Zan::Mission::Inventory
