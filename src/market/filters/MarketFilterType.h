#pragma once

#include "core/Names.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Market {

/// What decides which items the market shows, and in which order.
ENUM(MarketFilterType, MascotOwner = 0, MascotSecret, MascotLevel, Category = 10, TierLimit, SkillsAvailable = 20,
     EnoughCurrency = 30, CurrencyValue, PowerValue, DiscountsPriority, UnlockedPriority, OnlySpecificItems = 40,
     OnlyDiscountItems, GeneralRecommends = 50, OwnedOrder = 55, OnlyForQuestItems = 60)

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
