#pragma once

#include <string>

#include "core/container/Inject.h"
#include "engine/data/Enum.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/analytics/Metrics.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/vontrametrics/IVontraMetricsManager.h"

namespace Vontra::Zan::Global::Ads {

/// As the metrics service numbers them.
ENUM(AdFormat, Banner = 0, Interstitial = 1, Rewarded = 4)

/// Tells both services that count what an advert has earned.
class LtvAnalyticsHandler {
public:
    void SendLtvEvent(const std::string& adUnitId, AdFormat adFormat, const AdvertRevenue& revenue);

private:
    const std::string& InstallDate();

    Inject<IAnalyticsManager> analyticsManager;
    Inject<IVontraMetricsManager> vontraMetricsManager;
    Inject<Metrics> metrics;
    Inject<IPreferenceManager> preferenceManager;
    Inject<ITimeManager> timeManager;

    std::string installDate;
};

}  // namespace Vontra::Zan::Global::Ads
