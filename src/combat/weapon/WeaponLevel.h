#pragma once

#include <optional>
#include <vector>

#include "engine/data/Describe.h"
#include "services/content/KeyTable.h"
#include "services/items/Currencies.h"

namespace Vontra::Zan::Common::Weapon {

struct WeaponLevelUpgrade {
    std::string FIELD(upgradeType, "", "Mods");
    float FIELD(amount);
};

/// What a level costs, and what it adds to those before it.
struct WeaponLevel {
    std::vector<WeaponLevelUpgrade> FIELD(upgrades);
    std::string FIELD(currencyName, Currencies::Money, "Currency");
    int FIELD(currencyPrice, 0, nullptr, {0, 1e9});

    /// The amount of the first such upgrade; nothing when it has none.
    std::optional<float> IsHaveUpgradeWithType(std::string_view upgradeType) const {
        for (const WeaponLevelUpgrade& upgrade : upgrades) {
            if (upgrade.upgradeType == upgradeType) return upgrade.amount;
        }
        return {};
    }
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
