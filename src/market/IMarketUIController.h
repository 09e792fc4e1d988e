#pragma once

#include <string>

#include "core/container/Bean.h"
#include "services/items/MarketCategoryType.h"

namespace Vontra::Zan::Global::Market {

/// What kinds of goods are called, and what stands for them.
class IMarketUIController : public virtual IBean {
public:
    /// Of the text that names the category. Throws for one that is never shown.
    virtual std::string GetCategoryNameKey(MarketCategoryType categoryType) const = 0;
    virtual std::string GetSmallIconForCategory(MarketCategoryType categoryType) const = 0;
};

}  // namespace Vontra::Zan::Global::Market
