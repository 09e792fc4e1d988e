#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Any thread may write; lines go to stderr, or to whoever listens.
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

/// Takes the log instead of stderr while it lives: for tests that expect a message.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    /// All lines since the last call, as "error: text".
    std::vector<std::string> Take();

private:
    friend void WriteLog(LogLevel level, std::string_view text);
    std::vector<std::string> lines;
    LogCapture* const outer;
};

}  // namespace engine
