#pragma once

#include "monetization/iap/ManagedIAPInfo.h"

namespace Vontra::Zan::Global::IAP {

/// A cheaper copy of a pack, for whoever is short of something.
struct DiscountedSingleIAP : SingleIAP {
    int FIELD(Iterarion, 1, nullptr, {1, 2});  ///< how often he was short before it is offered
};

/// What the shop sells, in its order. See data/shop.
struct IAPDatabase {
    static constexpr const char* Folder = "shop";

    std::vector<SingleIAP> FIELD(IAPList);
    std::vector<DiscountedSingleIAP> FIELD(discountedIAPList);
    std::vector<SubscriptionIAP> FIELD(subscriptionIAPList);
};

}  // namespace Vontra::Zan::Global::IAP
