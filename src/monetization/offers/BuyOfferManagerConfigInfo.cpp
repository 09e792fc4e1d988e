#include "monetization/offers/BuyOfferManagerConfigInfo.h"

#include <algorithm>

#include "monetization/offers/SpecialOfferInfo.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Global::BuyOffer {

DEFINE_RECORD(SpecialOfferInfo)
DEFINE_RECORD(BuyOfferManagerConfigInfo)

namespace {

bool IsShare(const DiscountByOfferName& discount) { return discount.Discount >= 0 && discount.Discount < 1; }

}  // namespace

float BuyOfferManagerConfigInfo::GetDiscountByOfferName(const std::string& offerName) const {
    const auto found = std::ranges::find(discounts, offerName, &DiscountByOfferName::OffetName);
    return found == discounts.end() || !IsShare(*found) ? 0 : found->Discount;
}

std::string BuyOfferManagerConfigInfo::Complaint(const IDatabaseManager& others) const {
    for (const DiscountByOfferName& each : discounts) {
        if (!IsShare(each)) return "the discount of \"" + each.OffetName + "\" is no share below 1";
    }
    if (cycledOfferSequence.empty() && cyclePeriodInHours != 0) return "there are turns, but no packs that take them";
    if (!cycledOfferSequence.empty() && cyclePeriodInHours <= 0) return "packs take turns of 0 hours";
    const auto offers = others.GetAllInfoByType<SpecialOfferInfo>();
    for (const std::string& id : cycledOfferSequence) {
        if (std::ranges::find(offers, id, &SpecialOfferInfo::iapID) == offers.end()) {
            return "\"" + id + "\" has a turn, but no special offer says so";
        }
    }
    return {};
}

}  // namespace Vontra::Zan::Global::BuyOffer
