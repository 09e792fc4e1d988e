#pragma once

#include "engine/base/DateTime.h"
#include "services/content/ManagerConfigInfo.h"

namespace Vontra::Zan::Global::BuyOffer {

struct DiscountByOfferName {
    std::string FIELD(OffetName, "", "Pack");
    float FIELD(Discount);  ///< share of the full price that is taken off
};

/// Which packs are offered, and when.
struct BuyOfferManagerConfigInfo final : ManagerConfigInfo {
    DECLARE_RECORD()
    std::vector<std::string> FIELD(offerSequence, {}, "Pack");  ///< in the order in which they come up in the menu
    std::vector<std::string> FIELD(cycledOfferSequence, {}, "Pack");  ///< they take turns while none has its date
    int FIELD(cyclePeriodInHours);
    DateTime FIELD(cycleStartTime);  ///< of the server
    std::vector<DiscountByOfferName> FIELD(discounts);

    /// 0: it always costs that much.
    float GetDiscountByOfferName(const std::string& offerName) const;
    std::string Complaint(const IDatabaseManager& others) const override;
};

}  // namespace Vontra::Zan::Global::BuyOffer
