#include <algorithm>

#include "services/items/BuffInfo.h"
#include "services/items/ClothesInfo.h"
#include "services/items/CollectionInfo.h"
#include "services/items/CurrencyInfo.h"
#include "services/items/ItemInfo.h"

namespace Vontra::Zan::Common::Items {

bool ShopItemInfo::IsBelongsToCategory(MarketCategoryType category) const {
    return std::find(marketCategories.begin(), marketCategories.end(), category) != marketCategories.end();
}

MarketCategoryType ShopItemInfo::GetMarketCategory() const {
    return marketCategories.empty() ? MarketCategoryType() : marketCategories.back();
}

Template ClothesInfo::GetCustomRiggedModel(CustomizationType customizationType) const {
    for (const CustomRiggedModel& custom : customRiggedModels) {
        if (custom.customizationType == customizationType) return custom.riggedModelPrefab;
    }
    return riggedModelPrefab;
}

}  // namespace Vontra::Zan::Common::Items
