#pragma once

#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Items {

KEYS(ItemNames, "Item", SmallMedkit = "Item/SmallMedkit", Armor = "Item/Armor", RepairKit = "Item/RepairKit")

/// Something to use up.
struct ItemInfo final : ShopItemInfo {
    RECORD()
    int FIELD(maxCount, 1, nullptr, {0, 1e6});        ///< that the player can hold
    std::string FIELD(maxCountStat, "", "StatType");  ///< its value comes on top

    RewardType GetRewardType() const override { return RewardType::Item; }
    bool IsPluralReward() const override { return true; }
    bool IsCanEquip() const override { return false; }
    bool IsCanBuyMultipleTimes() const override { return true; }
};

}  // namespace Vontra::Zan::Common::Items
