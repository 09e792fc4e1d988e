#pragma once

#include <vector>

#include "services/content/IInfo.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Global::Market {

struct ItemDiscount {
    std::string FIELD(ItemName, "", "Weapon, Clothes, Vehicle, Item, AbilityName, StatSkill");
    int FIELD(DiscountPercent, 0, "%", {1, 100});
};
struct CategoryDiscount {
    MarketCategoryType FIELD(CategoryType);
    int FIELD(DiscountPercent, 0, "%", {1, 100});
};

/// What is cheaper together.
struct DiscountCollection {
    std::vector<ItemDiscount> FIELD(itemDiscounts);
    std::vector<CategoryDiscount> FIELD(categoryDiscounts);
    float FIELD(lengthInDays, 1, nullptr, {0, 1000});  ///< it ends at a midnight
};

/// What may be cheaper on a weekday, which is its key: one of the collections, by chance.
struct MarketDiscountsInfo final : IInfo {
    RECORD()
    std::vector<DiscountCollection> FIELD(discountCollections);
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
