#include "core/Manager.h"
#include "market/discounts/IMarketDiscountsManager.h"

namespace Vontra::StandIns {

/// There is no market yet, and nothing is cheaper in it.
class MarketDiscountsManager final : public Component, public virtual IMarketDiscountsManager {
    COMPONENT()

    int GetUniqueDiscountsCount() const override { return 0; }
};

}  // namespace Vontra::StandIns
