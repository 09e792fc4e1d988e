#pragma once

#include <string>
#include <vector>

#include "monetization/iap/IAPViewTab.h"
#include "services/panelmanager/IUIController.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::IAP {

enum class CloseAfterBuying;
struct ManagedIAPInfo;

/// What he is offered when he is short of something.
struct MoreCurrencyOffer {
    std::vector<const ManagedIAPInfo*> Packs;
    bool IsDiscounted = false;
};

/// What the shop does, for its own screen and for others that sell packs.
class IIAPUIController : public virtual IUIController {
public:
    virtual void IAPClicked(const std::string& id) = 0;

    /// He looks round.
    virtual void BeginShopping(CloseAfterBuying closeAfterBuying) = 0;
    /// He wanted something, which is tried again as soon as he has bought one of these.
    virtual MoreCurrencyOffer BeginFastBuying(IAPViewTab viewTab, int currencyAmount) = 0;

    virtual void AdsClicked(IAPViewTab viewTab) = 0;
    virtual Reward GetRewardForAds(IAPViewTab viewTab) const = 0;
    virtual void ExchangeClicked() = 0;
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
