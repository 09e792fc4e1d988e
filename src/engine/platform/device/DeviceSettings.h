#pragma once

#include "engine/platform/device/ApplicationInfo.h"

namespace engine {

struct DeviceSettings {
    ApplicationInfo FIELD(application);
    bool FIELD(offline, false);  ///< as if there were no network
};

}  // namespace engine
