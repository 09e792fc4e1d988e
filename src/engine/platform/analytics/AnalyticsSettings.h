#pragma once

#include "engine/data/Describe.h"

namespace engine {

struct AnalyticsSettings {
    float FIELD(delay, 0.5f, "s", {0, 60});  ///< until a service is ready
    bool FIELD(unavailable, false);          ///< the service misses something that it needs
};

}  // namespace engine
