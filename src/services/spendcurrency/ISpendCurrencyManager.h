#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/base/Tracked.h"
#include "engine/data/Enum.h"
#include "services/items/Currencies.h"

namespace Vontra::Zan::Global::SpendCurrency {

ENUM(SpendCurrencyPurposeType, Other = -1, Timer, Item, Consumables, Build)

/// A screen that waits for the player to have more.
class ICurrencySpender {
public:
    virtual ~ICurrencySpender() = default;
    virtual void MoreCurrencyReceived() = 0;
};

/// What the player wants to pay for.
struct SpendCurrencyContainer {
    Ref<ICurrencySpender> Spender;  ///< null: nobody waits
    std::string Currency = Currencies::Money;
    int Amount = 0;
    std::string ID;  ///< of the thing
    SpendCurrencyPurposeType Type = SpendCurrencyPurposeType::Other;
};

class ISpendCurrencyManager : public virtual IBean {
public:
    /// False when he has too little: then the shop tells how he gets more.
    virtual bool TryToSpendCurrency(const SpendCurrencyContainer& container) = 0;
    /// He has bought some there: whoever was refused last for want of it may try again.
    virtual void ActionAfterReceivingMoreCurrencyByIAP(const std::string& currency) = 0;
};

}  // namespace Vontra::Zan::Global::SpendCurrency

namespace Vontra {
using namespace Zan::Global::SpendCurrency;
}
