#pragma once

#include <vector>

namespace Vontra::Zan::Global::RequestManager {

/// Keeps a game that has gone wild from flooding the server.
class RequestSpamChecker {
public:
    /// Whether another request may be sent now, in seconds of a clock that nobody can set.
    bool RequestCountIsOk(double now) {
        std::erase_if(requestStats, [now](double sent) { return sent < now - RequestStatsPeriodMinutes * 60; });
        return requestStats.size() < MaxRequestCountPerPeriod;
    }
    void RequestSend(double now) { requestStats.push_back(now); }

private:
    static constexpr double RequestStatsPeriodMinutes = 1;
    static constexpr size_t MaxRequestCountPerPeriod = 10;

    std::vector<double> requestStats;
};

}  // namespace Vontra::Zan::Global::RequestManager
