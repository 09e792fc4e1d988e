#pragma once

#include <string>
#include <vector>

#include "engine/base/Tracked.h"
#include "market/TierLimitType.h"
#include "market/filters/MarketFilterType.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}
namespace Vontra::Zan::Mission::QuestManager {
class Quest;
}

namespace Vontra::Zan::Global::Market {

using Mission::QuestManager::Quest;

/// What the player wants to see of the market. By default it is the best of everything.
struct MarketRequest {
    std::string SelectedMascotName;         ///< whose shop; empty: of everybody
    std::string AvailableSecretMascotName;  ///< whom he has found
    MarketCategoryType SelectedCategory = MarketCategoryType::Recomended;
    int TierLimit = 0;
    Market::TierLimitType TierLimitType = Market::TierLimitType::None;
    bool UseDefaultFilters = true;
    std::vector<MarketFilterType> SpecificFilters;  ///< after the default ones
    std::vector<const Common::Items::ShopItemInfo*> SpecificItems;
    Ref<Quest> TargetQuest;        ///< for which he chooses something; null: none, or it has gone with its mission
    bool OnlyPreviewMode = false;  ///< he sees what will be there, and can't choose it
    bool MascotAndCategoryChangeBlocked = false;
};

}  // namespace Vontra::Zan::Global::Market
