#include "monetization/ads/network/LtvAnalyticsHandler.h"

#include "engine/base/Log.h"

namespace Vontra::Zan::Global::Ads {

void LtvAnalyticsHandler::SendLtvEvent(const std::string& adUnitId, AdFormat adFormat, const AdvertRevenue& revenue) {
    const double amount = static_cast<double>(revenue.value) / 1'000'000;
    LogInfo("Sending LTV event for " + ToText(adFormat));
    analyticsManager->SendEventParams(AnalyticsEventType::AdImpression, "",
                                      {{"ad_unit_id", adUnitId},
                                       {"ad_format", ToText(adFormat)},
                                       {"currency", revenue.currency},
                                       {"value", amount},
                                       {"precision", revenue.precision},
                                       {"ad_source", revenue.source},
                                       {"ad_platform", "network"},
                                       {"install_date", InstallDate()}});
    const AdRevenue record{
        amount,        revenue.currency, adUnitId, static_cast<int>(adFormat), std::to_string(revenue.precision),
        revenue.source};
    vontraMetricsManager->OnMetricsManagerReady([&service = *metrics, record] { service.ReportAdRevenue(record); });
}

/// In the time zone of the network's reports.
const std::string& LtvAnalyticsHandler::InstallDate() {
    if (installDate.empty()) {
        const DateTime first = preferenceManager->LoadValue("FirstOpenDateTime", timeManager->GetCurrentDateTime());
        installDate = (first.ToUtc() + TimeSpan::FromHours(2)).Format("yyyyMMdd");
    }
    return installDate;
}

}  // namespace Vontra::Zan::Global::Ads
