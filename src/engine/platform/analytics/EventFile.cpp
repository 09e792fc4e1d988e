/*
 * Appends one line of text per event to a file, stamped with the time and kind, and does nothing
 * while collecting is off.
 */
#include "engine/platform/analytics/EventFile.h"

#include <filesystem>
#include <fstream>

#include "engine/platform/device/SystemClock.h"

namespace engine {

namespace {
constexpr uintmax_t LargestSize = 1 << 20;  // bytes
}

void EventFile::Add(const std::string& kind, Value::Map details) {
    if (!collecting) return;
    Value line;
    line.Set("time", clock.UtcNow().Text());
    line.Set("kind", kind);
    for (Value::Member& detail : details) line.Set(std::move(detail.name), std::move(detail.value));
    std::error_code none;  // the first event makes the file
    // On an error, as for a missing file, file_size gives the largest number there is, so "!none"
    // has to be checked after the call.
    const bool isFull = std::filesystem::file_size(path, none) >= LargestSize && !none;
    std::ofstream(path, isFull ? std::ios::trunc : std::ios::app) << line.Write() + "\n";
}

}  // namespace engine
