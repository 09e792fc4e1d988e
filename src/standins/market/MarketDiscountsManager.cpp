/*
 * Gives the full price for each item. Adding, removing or refreshing a discount stores nothing, so
 * the answers stay the same afterwards.
 */
#include "core/Manager.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::StandIns {

/// Nothing is cheaper than usual yet.
class MarketDiscountsManager final : public Component, public virtual IMarketDiscountsManager {
    COMPONENT()

    int GetUniqueDiscountsCount() const override { return 0; }
    std::optional<Discount> IsHaveDiscount(const ShopItemInfo&) const override { return {}; }
    // An item with a currencyPrice of 500 costs 500, in keeping with IsHaveDiscount, which finds
    // no discount for it.
    int GetPriceWithDiscount(const ShopItemInfo& shopItemInfo) const override { return shopItemInfo.currencyPrice; }
    void AddSpecificDiscount(const std::string&, int, float) override {}
    void RemoveSpecificDiscount(const std::string&, int) override {}
    void RefreshDiscountStartTime(const std::string&, int, float) override {}
};

}  // namespace Vontra::StandIns
