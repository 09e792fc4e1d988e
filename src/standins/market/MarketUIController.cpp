#include "core/Manager.h"
#include "market/IMarketUIController.h"

namespace Vontra::StandIns {

/// Categories have neither names nor icons yet.
class MarketUIController final : public Component, public virtual Zan::Global::Market::IMarketUIController {
    COMPONENT()

    std::string GetCategoryNameKey(MarketCategoryType) const override { return {}; }
    std::string GetSmallIconForCategory(MarketCategoryType) const override { return {}; }
};

}  // namespace Vontra::StandIns
