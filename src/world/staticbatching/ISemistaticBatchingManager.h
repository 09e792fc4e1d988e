#pragma once

#include <string>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Mission::SemiStaticBatching {

/// What was put together of a sub-location's models has been taken apart: nothing needs its data any more.
struct StaticBatchingDeinitedEvent : BaseEvent {};
struct StaticBatchingDeinitedEventParams {
    std::string SceneName;
};

/// Draws the models of a location together that never move.
class ISemistaticBatchingManager
    : public virtual IBean,
      public virtual IEventController<StaticBatchingDeinitedEvent, StaticBatchingDeinitedEventParams> {};

}  // namespace Vontra::Zan::Mission::SemiStaticBatching

namespace Vontra {
using namespace Zan::Mission::SemiStaticBatching;
}
