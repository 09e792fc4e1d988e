#pragma once

#include "engine/base/Action.h"
#include "monetization/ads/own/VontraApps.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

/// Covers everything while an advert comes, or is one itself. The game stands still meanwhile.
class IAdsFullScreenView : public virtual IView {
public:
    virtual void OpenWithApp(const AppInfo& appInfo, Action<void()> closeCallback) = 0;
    /// It ends by itself. `ended` says whether he has watched all of it.
    virtual void OpenWithReward(const AppInfo& appInfo, Action<void(bool isWatched)> ended) = 0;
    virtual void OpenWithLoading() = 0;
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
