#pragma once

#include "engine/data/Describe.h"
#include "services/analytics/AnalyticsEventType.h"

namespace Vontra::Zan::Global::Analytics {

/// What an event is called outside: "qs_done_3", of "qs", "done" and a value.
struct AnalyticsEvent {
    AnalyticsEventType FIELD(Type);
    std::string FIELD(EventName);  ///< 2 letters count; without one it is never sent
    std::string FIELD(ValueName);  ///< 10 letters; without one there is no value
    std::string FIELD(Value);      ///< 10 letters, before the value that the game gives
};

struct AnalyticsEvents {
    static constexpr const char* Folder = "analytics";
    std::vector<AnalyticsEvent> FIELD(Events);
};

}  // namespace Vontra::Zan::Global::Analytics
