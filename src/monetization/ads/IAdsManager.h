#pragma once

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::Ads {

enum class AdsResult { Failed, Skipped, Finished };

class IAdsManager : public virtual IBean {
public:
    /// Whether there is an advert that gives a reward.
    virtual bool IsRewardReady() const = 0;
    virtual void RunRewardAds(Action<void(AdsResult)> callback) = 0;
};

}  // namespace Vontra::Zan::Global::Ads

namespace Vontra {
using namespace Zan::Global::Ads;
}
