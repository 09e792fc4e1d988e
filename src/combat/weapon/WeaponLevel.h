#pragma once

#include <optional>
#include <vector>

#include "engine/data/Assets.h"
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
    float FIELD(priceShare, 0, "of the weapon's price", {0, 10});

    /// The amount of the first such upgrade; nothing when it has none.
    std::optional<float> IsHaveUpgradeWithType(std::string_view upgradeType) const {
        for (const WeaponLevelUpgrade& upgrade : upgrades) {
            if (upgrade.upgradeType == upgradeType) return upgrade.amount;
        }
        return {};
    }
};

/// How weapons of one kind get better: data/weaponlevels/<name>.json5
struct WeaponProgression {
    static constexpr const char* Folder = "weaponlevels";

    std::vector<WeaponLevel> FIELD(levels);
};

}  // namespace Vontra::Zan::Common::Weapon

namespace Vontra {
using namespace Zan::Common::Weapon;
}
