#pragma once

#include <string>

#include "monetization/iap/IAPViewTab.h"
#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Global::BuyOffer {

/// What the player does about an offer.
class IBuyOfferUIController : public virtual IUIController {
public:
    virtual void BuyButtonClicked(const std::string& iapID) = 0;
    /// Shows him the pack where the shop has it.
    virtual void ViewButtonClicked(const std::string& iapID, IAPViewTab viewTab) = 0;
};

}  // namespace Vontra::Zan::Global::BuyOffer
