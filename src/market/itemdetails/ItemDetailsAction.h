#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

/// What the buttons beside an item do with it.
ENUM(ItemDetailsAction, Buy, BuyPack, UpgradeMechanic, BuyAmmo, Upgrade, Equip, Unequip, Order)

}  // namespace Vontra::Zan::Global::Market::ItemDetails
