/*
 * Turns a message into one line and, under a single mutex, hands it to the current listener or
 * prints it to stderr. Captures form a chain: a new one keeps the listener before it and puts that
 * back at its end, so nested captures must end in reverse order.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

#include "engine/base/LogFilter.h"

namespace engine {

namespace {

std::mutex mutex;
LogCapture* listener = nullptr;
bool infosAreHidden = false;

}  // namespace

void WriteLog(LogLevel level, std::string_view text) {
    // Indexed by the value of LogLevel, so the order must match its enumerators.
    static const char* const names[] = {"info", "warning", "error"};
    const std::string line = std::string(names[static_cast<int>(level)]) + ": " + std::string(text);
    const std::lock_guard lock(mutex);
    // A listener gets infos even after HideInfos, which concerns stderr alone.
    if (listener) {
        listener->lines.push_back(line);
    } else if (level != LogLevel::Info || !infosAreHidden) {
        std::fprintf(stderr, "%s\n", line.c_str());
    }
}

void LogInfo(std::string_view text) { WriteLog(LogLevel::Info, text); }
void LogWarning(std::string_view text) { WriteLog(LogLevel::Warning, text); }
void LogError(std::string_view text) { WriteLog(LogLevel::Error, text); }

void HideInfos() {
    const std::lock_guard lock(mutex);
    infosAreHidden = true;
}

LogCapture::LogCapture() : outer(listener) {
    const std::lock_guard lock(mutex);
    listener = this;
}

LogCapture::~LogCapture() {
    const std::lock_guard lock(mutex);
    listener = outer;
}

std::vector<std::string> LogCapture::Take() {
    const std::lock_guard lock(mutex);
    return std::exchange(lines, {});
}

}  // namespace engine
