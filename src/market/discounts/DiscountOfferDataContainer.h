#pragma once

#include <string>

#include "core/Names.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Something that costs less for a while.
struct DiscountOfferDataContainer {
    std::string ItemName, ItemTitle;  ///< its key; its name in the player's language
    std::string ItemIcon, CurrencyIcon;
    float DiscountTime = 0;  ///< s
    float DiscountPercent = 0;
    int OldPrice = 0, NewPrice = 0;
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
