#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Mission::RewardUI {

/// What screens of rewards tell apart.
ENUM(RewardType, Default = 0, Weapon, Item, Money, Gems, Clothes, Vehicle, AreaReputation, Skin, Lootbox, LootboxOpen)

}  // namespace Vontra::Zan::Mission::RewardUI

namespace Vontra {
using namespace Zan::Mission::RewardUI;
}
