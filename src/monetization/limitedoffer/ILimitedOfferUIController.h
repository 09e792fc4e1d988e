#pragma once

#include "services/panelmanager/IUIController.h"

namespace Vontra::Zan::Mission::LimitedOffer {

/// Offers him each limited pack once, when he is back on his feet.
class ILimitedOfferUIController : public virtual IUIController {
public:
    virtual void Buy() = 0;
    virtual bool IsBuying() const = 0;  ///< the store hasn't answered yet
};

}  // namespace Vontra::Zan::Mission::LimitedOffer
