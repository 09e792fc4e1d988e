#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Quality {

/// Measures once how fast this machine draws the city, to choose a quality for it.
class IFPSMetricManager : public virtual IBean {
public:
    virtual void StartMetric() = 0;
    virtual void EndMetric() = 0;
};

}  // namespace Vontra::Zan::Global::Quality

namespace Vontra {
using namespace Zan::Global::Quality;
}
