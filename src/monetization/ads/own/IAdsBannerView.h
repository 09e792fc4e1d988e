#pragma once

#include "monetization/ads/own/VontraApps.h"
#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Ads::VontraAds {

class IAdsBannerView : public virtual IView {
public:
    using IView::Open;
    virtual void Open(const AppInfo& appInfo) = 0;
};

}  // namespace Vontra::Zan::Global::Ads::VontraAds
