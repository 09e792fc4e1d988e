#pragma once

#include "combat/weapon/WeaponInfo.h"
#include "engine/math/Scalar.h"
#include "monetization/offers/FullPrice.h"
#include "monetization/weaponoffer/WeaponOfferContainer.h"

namespace Vontra::Zan::Global::UIOfferPanel {

/// What the weapon of an offer costs.
struct WeaponPrice {
    WeaponPrice(const WeaponInfo& weapon, const WeaponOfferContainer& offer)
        : share(offer.discount < 1 ? offer.discount : offer.discount / 100),
          full(weapon.currencyPrice),
          reduced(TruncateToInt((1 - share) * static_cast<float>(full))) {}

    int Percent() const { return TruncateToInt(PercentOf(share)); }

    float share;  ///< that is taken off; quests may say it in percent
    int full, reduced;
};

}  // namespace Vontra::Zan::Global::UIOfferPanel

namespace Vontra {
using namespace Zan::Global::UIOfferPanel;
}
