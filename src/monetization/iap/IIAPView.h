#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::IAP {

ENUM(IAPViewTab, Credits = 0, Gems = 100)

enum class CloseAfterBuying { No, Yes };

/// The shop for real money.
class IIAPView : public virtual IView {
public:
    using IView::Open;
    /// Tells the player how much he is short of.
    virtual void Open(IAPViewTab tab, int currencyAmount) = 0;
    virtual void Open(IAPViewTab tab, CloseAfterBuying closeAfterBuying) = 0;
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
