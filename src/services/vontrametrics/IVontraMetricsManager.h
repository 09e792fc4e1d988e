#pragma once

#include "core/container/Bean.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::VontraMetrics {

/// Starts the second service that counts, which learns what adverts earn.
class IVontraMetricsManager : public virtual IBean {
public:
    /// Calls it at once when the service is ready, else once it is; in the order of these calls.
    virtual void OnMetricsManagerReady(Action<void()> handler) = 0;
};

}  // namespace Vontra::Zan::Global::VontraMetrics

namespace Vontra {
using namespace Zan::Global::VontraMetrics;
}
