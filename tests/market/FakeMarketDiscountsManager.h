#pragma once

#include <map>

#include "engine/base/Tracked.h"
#include "market/discounts/IMarketDiscountsManager.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra {

/// Takes off what tests say.
struct FakeMarketDiscountsManager : Tracked, virtual IMarketDiscountsManager {
    std::map<std::string, int> percents;  ///< by item

    int GetUniqueDiscountsCount() const override { return static_cast<int>(percents.size()); }
    std::optional<Discount> IsHaveDiscount(const ShopItemInfo& item) const override {
        const auto found = percents.find(item.GetName());
        if (found == percents.end()) return {};
        return Discount{static_cast<float>(found->second) / 100, 60};
    }
    int GetPriceWithDiscount(const ShopItemInfo& item) const override {
        const auto found = percents.find(item.GetName());
        return found == percents.end() ? item.currencyPrice : item.currencyPrice * (100 - found->second) / 100;
    }
    void AddSpecificDiscount(const std::string& item, int percent, float) override { percents[item] = percent; }
    void RemoveSpecificDiscount(const std::string& item, int) override { percents.erase(item); }
    void RefreshDiscountStartTime(const std::string&, int, float) override {}
};

}  // namespace Vontra
