#pragma once

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::Ads {

enum class AdsResult { Failed, Skipped, Finished };

class IAdsManager : public virtual IBean {
public:
    /// Whether there is an advert that gives a reward.
    virtual bool IsRewardReady() const = 0;
    /// That he has to wait for the next one, if there is one then.
    virtual float GetTimeToReward() const = 0;  ///< s
    /// `callback`: after it has gone. It is never called when none is ready.
    virtual void RunRewardAds(Action<void(AdsResult)> callback) = 0;

    /// One that fills the screen and gives nothing.
    virtual bool IsInterstitialReady() const = 0;
    virtual void ShowInterstitial() = 0;
    /// A strip at the lower edge of the menu.
    virtual void ToggleBanner(bool show) = 0;
    /// For a week from now on: only those that give a reward are left.
    virtual void MakeAdsFree() = 0;
};

}  // namespace Vontra::Zan::Global::Ads

namespace Vontra {
using namespace Zan::Global::Ads;
}
