#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Global::Market {

struct BaseMarketDiscountsEvent : BaseEvent {};
struct MarketDiscountsCountChanged : BaseMarketDiscountsEvent {};  ///< NewCount
struct MarketDiscountsEventParams {
    int NewCount = 0;
    std::string AffectedItemName;
};

/// What is cheaper today.
class IMarketDiscountsManager : public virtual IBean,
                                public virtual IEventController<BaseMarketDiscountsEvent, MarketDiscountsEventParams> {
public:
    /// Of things that the player can still buy.
    virtual int GetUniqueDiscountsCount() const = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
