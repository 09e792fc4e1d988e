#pragma once

#include <optional>

#include "core/container/Bean.h"
#include "monetization/offers/BuyOfferViewInfo.h"

namespace Vontra::Zan::Global::BuyOffer {

/// Packs of the shop that are offered for a while. Without the server's time there are none.
class IBuyOfferManager : public virtual IBean {
public:
    /// The one whose time it is.
    virtual std::optional<BuyOfferViewInfo> GetCurrentOfferInfo() = 0;
    /// The next one to come up by itself: each time another one.
    virtual std::optional<BuyOfferViewInfo> GetCurrentOfferInfoForPopUp() = 0;
};

}  // namespace Vontra::Zan::Global::BuyOffer

namespace Vontra {
using namespace Zan::Global::BuyOffer;
}
