#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/base/Action.h"
#include "monetization/iap/IAPViewTab.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::IAP {

struct ManagedIAPInfo;
struct SubscriptionIAPInfo;

struct IAPResultEvent : BaseEvent {};     ///< he has bought something, or tried to
struct IAPInitEvent : IAPResultEvent {};  ///< the store has told what it sells
struct IAPResultEventParametrs {
    std::vector<Reward> RewardList;  ///< that he was given
    bool Success = false;
    IAPViewTab ViewTab = IAPViewTab::None;  ///< of the pack; none: a subscription
};

/// From where he buys: the shop, or the panel that comes up when he is short of something.
enum class IAPBuyingType { Simple, Fast };

/// Packs for gems, and what a store sells. Those that it hands out live as long as the game; what isn't there is null.
class IIAPManager : public virtual IBean, public virtual IEventController<IAPResultEvent, IAPResultEventParametrs> {
public:
    // Only what is offered now.
    virtual std::vector<const ManagedIAPInfo*> GetInAppsOfType(IAPViewTab viewTab) const = 0;
    /// Cheaper copies of a tab's packs, for who is short of that for the first (1) or the second time (2).
    virtual std::vector<const ManagedIAPInfo*> GetDiscountedIAPsByType(IAPViewTab viewTab,
                                                                       int discountIteration) const = 0;
    virtual const ManagedIAPInfo* GetManagedIAPByID(const std::string& id) const = 0;
    virtual const ManagedIAPInfo* GetRandomManagedIAP() = 0;
    /// The pack that holds that item.
    virtual const ManagedIAPInfo* HaveItemInPacks(const std::string& itemName) const = 0;
    virtual std::vector<const SubscriptionIAPInfo*> GetSubscriptionIapInfos() const = 0;
    /// Begins the time of a new offer when none runs: ask only when it can be shown.
    virtual const ManagedIAPInfo* GetLimitedOfferIAP() = 0;

    /// The callback learns how this very purchase ended: at once if it costs gems. While one goes on, another one
    /// fails.
    virtual void Buy(const std::string& id, Action<void(const IAPResultEventParametrs&)> callback,
                     IAPBuyingType iapBuyingType) = 0;
};

}  // namespace Vontra::Zan::Global::IAP

namespace Vontra {
using namespace Zan::Global::IAP;
}
