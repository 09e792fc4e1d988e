#pragma once

#include <string>

#include "engine/data/Value.h"

namespace engine {

class SystemClock;

/// A file that gets a line for each event while collecting is allowed. It stays on this machine, and begins anew
/// once it is larger than a megabyte.
class EventFile {
public:
    EventFile(std::string path, const SystemClock& clock) : path(std::move(path)), clock(clock) {}

    void SetCollecting(bool value) { collecting = value; }
    void Add(const std::string& kind, Value::Map details);

private:
    const std::string path;
    const SystemClock& clock;
    bool collecting = false;
};

}  // namespace engine
