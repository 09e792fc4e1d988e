#pragma once

#include "services/items/RewardType.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Items {

/// Makes the player stronger for a while.
struct BuffInfo final : ShopItemInfo {
    RECORD()
    float FIELD(duration, 0, "s", {0, 1e6});

    RewardType GetRewardType() const override { return RewardType::Default; }
    bool IsPluralReward() const override { return false; }
};

}  // namespace Vontra::Zan::Common::Items
