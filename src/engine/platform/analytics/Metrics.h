#pragma once

#include <string>

#include "engine/base/Action.h"

namespace engine {

struct MetricsSettings {
    std::string apiKey;  ///< never to be logged
    bool exceptionsReporting = false;
    int sessionTimeout = 0;  ///< s
    bool locationTracking = false;
    bool logs = false;
    bool handleFirstActivationAsUpdate = false;
    bool statisticsSending = false;
};

struct AdRevenue {
    double amount = 0;
    std::string currency;
    std::string unit;  ///< that showed the advert
    int type = 0;      ///< 0 banner, 1 interstitial, 4 rewarded, 5 other
    std::string precision;
    std::string network;  ///< that served it
};

/// The second service that counts; it also learns what adverts earn. Answers come later, on the main thread.
class Metrics {
public:
    virtual ~Metrics() = default;
    virtual void Activate(const MetricsSettings& settings, Action<void()> activated) = 0;
    virtual void SetSending(bool value) = 0;
    virtual void ReportAdRevenue(const AdRevenue& revenue) = 0;
};

}  // namespace engine
