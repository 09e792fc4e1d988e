#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

/// The game's own adverts, for when there are no others.
class IVontraAdsManager : public virtual IBean {
public:
    virtual void ToggleBanner(bool show) = 0;
    /// `closeCallback`: once it has gone.
    virtual void ShowInterstitial(Action<void()> closeCallback) = 0;

    /// False: there is nothing to advertise.
    virtual bool HasAdvert() const = 0;
    /// One that he gets something for if he watches it to its end.
    virtual void ShowRewarded(Action<void(bool isWatched)> ended) = 0;

    /// False: there is no store to go to.
    virtual bool HasStore() const = 0;
    virtual void GoToStore(const std::string& packageName) = 0;
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds

namespace Vontra {
using namespace Zan::Global::Ads::VontraAds;
}
