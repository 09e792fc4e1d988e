#pragma once

#include <optional>
#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/math/Scalar.h"

namespace Vontra::Zan::Common::Items {
struct ShopItemInfo;
}

namespace Vontra::Zan::Global::Market {

struct BaseMarketDiscountsEvent : BaseEvent {};
struct MarketDiscountsChanged : BaseMarketDiscountsEvent {};       ///< of AffectedItemName
struct MarketDiscountsCountChanged : BaseMarketDiscountsEvent {};  ///< NewCount
struct MarketDiscountsEventParams {
    int NewCount = 0;
    std::string AffectedItemName;
};

struct Discount {
    float discountPriceMultipler = 0;  ///< share of the price that is taken off
    float durationTime = 0;            ///< s that are left

    int Percent() const { return RoundToInt(discountPriceMultipler * 100); }
    int PriceOf(int price) const {
        const float full = static_cast<float>(price), off = discountPriceMultipler * full;
        return RoundToInt(full - off);
    }
};

/// What is cheaper today.
class IMarketDiscountsManager : public virtual IBean,
                                public virtual IEventController<BaseMarketDiscountsEvent, MarketDiscountsEventParams> {
public:
    /// Of things that the player can still buy.
    virtual int GetUniqueDiscountsCount() const = 0;
    /// None: it costs what it always does.
    virtual std::optional<Discount> IsHaveDiscount(const Common::Items::ShopItemInfo& shopItemInfo) const = 0;
    virtual int GetPriceWithDiscount(const Common::Items::ShopItemInfo& shopItemInfo) const = 0;

    /// For so many seconds. Nothing happens when there is no such item.
    virtual void AddSpecificDiscount(const std::string& itemName, int percent, float time) = 0;
    virtual void RemoveSpecificDiscount(const std::string& itemName, int percent) = 0;
    /// The one of that percentage and length begins anew.
    virtual void RefreshDiscountStartTime(const std::string& itemName, int percent, float time) = 0;
};

}  // namespace Vontra::Zan::Global::Market

namespace Vontra {
using namespace Zan::Global::Market;
}
