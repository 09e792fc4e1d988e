/*
 * Offers the desktop's date and uptime to the engine as one of its systems.
 */
#pragma once

#include "engine/objects/System.h"
#include "engine/platform/device/SystemClock.h"

namespace engine {

class DesktopClock final : public SystemClock, public System {
public:
    DateTime UtcNow() const override;
    double Uptime() const override;
};

}  // namespace engine
