#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Mission::TrafficManager {

struct CarForSpawn;

/// Wants cars of its own to stand at the kerb.
class IParkedCarSender : public virtual IBean {
public:
    /// The next one that is to stand somewhere, or null: then traffic chooses.
    virtual const CarForSpawn* NeedSpawnSpecificTrafficCar() = 0;
};

}  // namespace Vontra::Zan::Mission::TrafficManager

namespace Vontra {
using namespace Zan::Mission::TrafficManager;
}
