#pragma once

#include <string>

#include "core/container/Bean.h"
#include "engine/data/Value.h"

namespace Vontra::Zan::Global::Analytics {

/// Someone who learns what is counted.
class IAnalyticsAdapter : public virtual IBean {
public:
    /// The three texts make the event's name; the last two may be empty.
    virtual void SendEvent(const std::string& eventName, const std::string& valueName, const std::string& value,
                           const Value::Map& parameters) = 0;
    virtual void SetUserProperty(const std::string& propName, const std::string& value) = 0;
};

}  // namespace Vontra::Zan::Global::Analytics
