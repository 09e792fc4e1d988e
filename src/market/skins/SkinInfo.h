#pragma once

#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Common::Skins {

/// Another look of an item. So far nothing shows it: it can only be given.
struct SkinInfo : ShopItemInfo {
    RECORD()
    std::string FIELD(belongsItemName, "", "Weapon");

    RewardType GetRewardType() const override { return RewardType::Skin; }
    bool IsPluralReward() const override { return false; }
};

}  // namespace Vontra::Zan::Common::Skins

namespace Vontra {
using namespace Zan::Common::Skins;
}
