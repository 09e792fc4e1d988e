#include "core/Manager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "services/storage/Reward.h"

namespace Vontra::StandIns {

/// There are no subscribers yet: what only they get is lost.
class VIPSubscriptionManager final : public Component, public virtual IVIPSubscriptionManager {
    COMPONENT()

    int CountOfCharges(VipChargeType) const override { return 0; }
    bool TryToUseCharge(VipChargeType) override { return false; }
    bool IsSubscribed() const override { return false; }
    void AddItemToCache(const Reward&) override {}
    bool CollectVIPRewards(bool) override { return false; }
};

}  // namespace Vontra::StandIns
