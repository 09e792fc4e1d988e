#pragma once

#include "combat/inventory/IInventoryManager.h"
#include "market/IMarketUIController.h"

namespace Vontra {

/// Categories are called as they are in code. Whoever is asked as a neighbour is Tracked, too.
struct FakeMarketUIController : virtual Zan::Global::Market::IMarketUIController {
    std::string GetCategoryNameKey(MarketCategoryType category) const override { return ToText(category); }
    std::string GetSmallIconForCategory(MarketCategoryType) const override { return {}; }
    void SetInventoryManager(IInventoryManager&) override {}
};

}  // namespace Vontra
