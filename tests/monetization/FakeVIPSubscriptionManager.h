#pragma once

#include "engine/base/Tracked.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "services/storage/Reward.h"

namespace Vontra {

/// Keeps what only subscribers get.
struct FakeVIPSubscriptionManager : Tracked, virtual IVIPSubscriptionManager {
    bool isSubscribed = false;
    int charges = 0;
    std::vector<Reward> cached, collected;

    int CountOfCharges(VipChargeType) const override { return charges; }
    bool TryToUseCharge(VipChargeType) override { return charges > 0 && charges--; }
    bool IsSubscribed() const override { return isSubscribed; }
    void AddItemToCache(const Reward& reward) override { cached.push_back(reward); }
    bool CollectVIPRewards(bool) override {
        collected.insert(collected.end(), cached.begin(), cached.end());
        cached.clear();
        return isSubscribed;
    }
};

}  // namespace Vontra
