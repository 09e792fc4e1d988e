#include "core/Manager.h"
#include "ui/options/IFPSMetricManager.h"

namespace Vontra::StandIns {

/// There is one quality only, and nothing to measure for it.
class FPSMetricManager final : public Component, public virtual IFPSMetricManager {
    COMPONENT()

    void StartMetric() override {}
    void EndMetric() override {}
};

}  // namespace Vontra::StandIns
