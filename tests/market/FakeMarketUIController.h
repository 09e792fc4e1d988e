#pragma once

#include "market/IMarketUIController.h"

namespace Vontra {

/// Categories are called as they are in code. Whoever is asked as a neighbour is Tracked, too.
struct FakeMarketUIController : virtual Zan::Global::Market::IMarketUIController {
    std::string GetCategoryNameKey(MarketCategoryType category) const override { return ToText(category); }
    std::string GetSmallIconForCategory(MarketCategoryType) const override { return {}; }
};

}  // namespace Vontra
