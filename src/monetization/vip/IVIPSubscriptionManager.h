#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::VIPSubscription {

ENUM(VipChargeType, BribeToPolice = 0, DontDie = 1, TransportDelivery = 2, SpeedUpTimer = 3)

/// What subscribers can do now and then without paying for it.
class IVIPSubscriptionManager : public virtual IBean {
public:
    virtual int CountOfCharges(VipChargeType type) const = 0;
    /// False when there is none left.
    virtual bool TryToUseCharge(VipChargeType type) = 0;
};

}  // namespace Vontra::Zan::Global::VIPSubscription

namespace Vontra {
using namespace Zan::Global::VIPSubscription;
}
