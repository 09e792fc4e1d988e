#pragma once

#include "engine/base/DateTime.h"

namespace engine {

/// The clock on the wall. Players can set it, so what has to be fair asks a server.
class SystemClock {
public:
    virtual ~SystemClock() = default;
    virtual DateTime UtcNow() const = 0;
    DateTime Now() const { return UtcNow().ToLocal(); }
};

}  // namespace engine
