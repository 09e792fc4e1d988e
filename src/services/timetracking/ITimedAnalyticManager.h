#pragma once

#include "core/container/Bean.h"
#include "core/events/IEventController.h"
#include "engine/data/Value.h"
#include "services/analytics/AnalyticsEventType.h"

namespace Vontra::Zan::Global::TimeTracking {

/// The player has played for one of the times that are counted: a minute, an hour ...
struct GamePlayTimeSendEvent : BaseEvent {};
struct GamePlayTimeSendEventParametrs {
    Analytics::AnalyticsEventType Type{};
};

/// Sends analytics events that tell how long the player has played.
class ITimedAnalyticManager : public virtual IBean,
                              public virtual IEventController<GamePlayTimeSendEvent, GamePlayTimeSendEventParametrs> {
public:
    virtual void SendEvent(Analytics::AnalyticsEventType type, const std::string& eventValue = {},
                           const Value::Map& parameters = {}) = 0;
};

}  // namespace Vontra::Zan::Global::TimeTracking
