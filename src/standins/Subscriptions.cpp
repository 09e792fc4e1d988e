/*
 * Reports no rewarded adverts and no VIP charges, so attempts to use either fail at once.
 */
#include "core/Manager.h"
#include "monetization/ads/IAdsManager.h"
#include "monetization/vip/IVIPSubscriptionManager.h"

namespace Vontra::StandIns {

/// There are no adverts and no subscribers yet.
class Subscriptions final : public Component, public virtual IAdsManager, public virtual IVIPSubscriptionManager {
    COMPONENT()

    bool IsRewardReady() const override { return false; }
    // Calls back before returning, so a caller waiting for the outcome isn't left hanging.
    void RunRewardAds(Action<void(AdsResult)> callback) override { callback(AdsResult::Failed); }
    int CountOfCharges(VipChargeType) const override { return 0; }
    bool TryToUseCharge(VipChargeType) override { return false; }
};

}  // namespace Vontra::StandIns
