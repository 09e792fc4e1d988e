#pragma once

#include "core/container/Bean.h"
#include "core/events/EventHub.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::MainThread {

/// Does later what needs no hurry, such as the results of background work: a few things a frame, so that a burst of
/// them stalls none. For the main thread itself; work on other threads comes back through IExternalThreadExecuter.
class IMainThreadExecutor : public virtual IBean {
public:
    /// What the context Scene still has waiting when a mission ends is forgotten.
    virtual void Run(Action<void()> runnable, EventContextType contextType) = 0;
};

}  // namespace Vontra::Zan::Global::MainThread

namespace Vontra {
using namespace Zan::Global::MainThread;
}
