#pragma once

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::AnalyticsService {

/// Starts the service that counts what players do and brings the remote values.
class IAnalyticsServiceManager : public virtual IBean {
public:
    /// Calls it at once when the service is ready, else once it is, if ever; in the order of these calls.
    virtual void OnAnalyticsServiceManagerReady(Action<void()> handler) = 0;
};

}  // namespace Vontra::Zan::Global::AnalyticsService

namespace Vontra {
using namespace Zan::Global::AnalyticsService;
}
