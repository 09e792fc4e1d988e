#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::IAP {

ENUM(IAPViewTab, Credits = 0, Gems = 100)

/// The shop for real money.
class IIAPView : public virtual IBean {
public:
    /// Tells the player how much he is short of.
    virtual void Open(IAPViewTab tab, int currencyAmount) = 0;
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
