#pragma once

#include "engine/base/DateTime.h"

namespace engine {

class SystemClock {
public:
    virtual ~SystemClock() = default;
    /// The clock on the wall. Players can set it, so what has to be fair asks a server.
    virtual DateTime UtcNow() const = 0;
    /// s since the machine started, its sleep included. Nobody can set it.
    virtual double Uptime() const = 0;
    DateTime Now() const { return UtcNow().ToLocal(); }
};

}  // namespace engine
