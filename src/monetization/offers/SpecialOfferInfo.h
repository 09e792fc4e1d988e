#pragma once

#include "engine/base/DateTime.h"
#include "engine/math/Color.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::BuyOffer {

/// A pack that is offered for a while: from a date on, or when it is its turn.
struct SpecialOfferInfo final : IInfo {
    DECLARE_RECORD()
    std::string FIELD(iapID, "", "Pack");
    float FIELD(durationInHours, 0, nullptr, {0, 1e6});
    DateTime FIELD(startTime);  ///< of the server
    Color FIELD(offerColor);    ///< of a pack without a tier
};

}  // namespace Vontra::Zan::Global::BuyOffer
