#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Storage {
struct Reward;
}

namespace Vontra::Zan::Global::VIPSubscription {

ENUM(VipChargeType, BribeToPolice = 0, DontDie = 1, TransportDelivery = 2, SpeedUpTimer = 3)

/// What subscribers can do now and then without paying for it.
class IVIPSubscriptionManager : public virtual IBean {
public:
    virtual int CountOfCharges(VipChargeType type) const = 0;
    /// False when there is none left.
    virtual bool TryToUseCharge(VipChargeType type) = 0;

    virtual bool IsSubscribed() const = 0;
    /// What he gets more than others waits until he has taken the rest.
    virtual void AddItemToCache(const Storage::Reward& reward) = 0;
    /// He has taken it. True: all is his now; else it waits until he is a subscriber.
    virtual bool CollectVIPRewards(bool vipClicked) = 0;
};

}  // namespace Vontra::Zan::Global::VIPSubscription

namespace Vontra {
using namespace Zan::Global::VIPSubscription;
}
