#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "engine/base/TimeSpan.h"
#include "services/items/ItemViewInfo.h"
#include "services/storage/Reward.h"

namespace Vontra::Zan::Global::VIPSubscription {

/// A service that he has for nothing, or a thing that comes each day.
struct VipChargeInfoForView {
    static constexpr int NoMaxCount = -1;  ///< a thing

    std::string NameKey, Icon;
    int Count = 0, MaxCount = NoMaxCount;
};

struct VipSubscriptionInfoForView {
    bool IsSubscribed = false;
    bool IsConnected = false;  ///< the server's time is known
    TimeSpan ChargesTimeLeft;  ///< until there are new ones
    std::vector<VipChargeInfoForView> VipChargeInfos;
    std::vector<Reward> StorageItems;
};

/// The box where things wait for a subscriber, and what its screen tells of his day.
class IVIPStorage : public virtual IBean {
public:
    virtual VipSubscriptionInfoForView GetInfoForView() = 0;
    /// All that is in the box becomes his, and is shown to him.
    virtual void CollectStorageItems() = 0;
    virtual bool ReadyToGetReward() const = 0;
    virtual std::vector<Mission::RewardUI::ItemViewInfo> GetStorageRewardsUI() const = 0;
};

}  // namespace Vontra::Zan::Global::VIPSubscription

namespace Vontra {
using namespace Zan::Global::VIPSubscription;
}
