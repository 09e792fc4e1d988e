#pragma once

#include <string>
#include <vector>

#include "engine/base/DateTime.h"
#include "engine/math/Color.h"
#include "monetization/iap/IAPViewTab.h"
#include "services/items/ItemViewInfo.h"

namespace Vontra::Zan::Global::BuyOffer {

/// All rewards of one kind.
struct RewardCategoryInfo {
    Common::Items::RewardType RewardType{};
    std::string Icon;
    int Count = 0;
};

/// What is seen of an offer.
struct BuyOfferViewInfo {
    std::string ID;  ///< of the pack
    std::string TitleKey;
    std::string Icon;
    std::string Price;
    std::string OldPrice;                   ///< empty: it always costs that much
    float Discount = 0;                     ///< share that is taken off
    std::string CurrencyIcon;               ///< empty: it costs money
    IAPViewTab ViewTab = IAPViewTab::None;  ///< where the shop has it; none: nowhere
    DateTime EndTime = DateTime::Max();     ///< of the server; the greatest: it lasts for ever
    TimeSpan MaxAvailableTime;              ///< from its beginning on
    engine::Color Color;
    std::vector<ItemViewInfo> RewardItemViewInfos;
    std::vector<RewardCategoryInfo> RewardCategoryInfos;

    bool HasEnd() const { return EndTime != DateTime::Max(); }
};

}  // namespace Vontra::Zan::Global::BuyOffer

namespace Vontra {
using namespace Zan::Global::BuyOffer;
}
