#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Common::Items {

/// What screens of rewards tell apart.
ENUM(RewardType, Default = 0, Weapon, Item, Money, Gems, Clothes, Vehicle, AreaReputation, Skin, Lootbox, LootboxOpen)

}  // namespace Vontra::Zan::Common::Items

namespace Vontra {
using namespace Zan::Common::Items;
}
