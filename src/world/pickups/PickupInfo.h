#pragma once

#include "engine/objects/Template.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Mission::Pickups {

/// Something that lies about and is the player's when he walks over it.
struct PickupInfo : IInfo {
    RECORD()
    Template FIELD(model);
    std::string FIELD(soundType, "None", "SoundTypes");  ///< when it is taken
};

struct CurrencyPickup final : PickupInfo {
    RECORD()
    std::string FIELD(currencyName, "", "Currency");
};

struct HealthPickup final : PickupInfo {
    RECORD()
    float FIELD(healthAmount, 50, nullptr, {0, 1e6});
};

struct ConsumablePickup final : PickupInfo {
    RECORD()
    std::string FIELD(consumableName, "", "Item");
};

struct WeaponPickup final : PickupInfo {
    RECORD()
    std::string FIELD(weaponName, "", "Weapon");
};

/// What a quest wants him to fetch.
struct QuestPickup final : PickupInfo {
    RECORD()
    std::string FIELD(titleKey, "", "Text");
    std::string FIELD(icon, "", "Drawing");

    std::string GetIcon() const override { return icon; }
};

struct CollectionPickup final : PickupInfo {
    RECORD()
    std::string FIELD(collectionName, "", "Collection");
};

}  // namespace Vontra::Zan::Mission::Pickups

namespace Vontra {
using namespace Zan::Mission::Pickups;
}
