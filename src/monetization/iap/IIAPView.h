#pragma once

#include <string>

#include "engine/math/Color.h"
#include "monetization/iap/IAPViewTab.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::IAP {

enum class CloseAfterBuying { No, Yes };

/// The shop for gems, and whatever a store sells. Where none sells gems, it tells who wants some how to earn them.
class IIAPView : public virtual IView {
public:
    using IView::Open;
    /// Tells the player how much he is short of.
    virtual void Open(IAPViewTab tab, int currencyAmount) = 0;
    virtual void Open(IAPViewTab tab, CloseAfterBuying closeAfterBuying) = 0;
    /// On the page that is open.
    virtual void ScrollToItem(const std::string& iapID) = 0;
    virtual Color GetTierColor(int tier) const = 0;  ///< from 0 on
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
