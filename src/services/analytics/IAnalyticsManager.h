#pragma once

#include "core/container/Bean.h"
#include "engine/data/Value.h"
#include "services/analytics/AnalyticsEventType.h"

namespace Vontra::Zan::Global::Analytics {

/// Counts what players do. What is sent before the service is ready reaches it later.
class IAnalyticsManager : public virtual IBean {
public:
    virtual void SendEvent(AnalyticsEventType type, const std::string& eventValue = {}) = 0;
    /// Parameters are texts, whole numbers or numbers.
    virtual void SendEventParams(AnalyticsEventType type, const std::string& eventValue,
                                 const Value::Map& parameters) = 0;
    virtual void SetUserProperty(const std::string& propName, const std::string& value) = 0;
    /// What is sent while it is off is lost.
    virtual void SetAnalyticsEnabled(bool isEnabled) = 0;
};

}  // namespace Vontra::Zan::Global::Analytics

namespace Vontra {
using namespace Zan::Global::Analytics;
}
