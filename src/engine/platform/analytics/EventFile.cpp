#include "engine/platform/analytics/EventFile.h"

#include <fstream>

#include "engine/platform/device/SystemClock.h"

namespace engine {

void EventFile::Add(const std::string& kind, Value::Map details) {
    if (!collecting) return;
    Value line;
    line.Set("time", clock.UtcNow().Text());
    line.Set("kind", kind);
    for (Value::Member& detail : details) line.Set(std::move(detail.name), std::move(detail.value));
    std::ofstream(path, std::ios::app) << line.Write() + "\n";
}

}  // namespace engine
