#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// Any thread may write; lines go to stderr, or to whoever listens.
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

/// Runs `call`; its failure is logged as "<what>: reason" and stops nothing else.
template <class Call>
void RunLogged(std::string_view what, Call call) {
    try {
        call();
    } catch (const std::exception& failure) {
        LogError(std::string(what) + ": " + failure.what());
    }
}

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
