#pragma once

#include <deque>

#include "core/Names.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Global::AnalyticsService {

/// Keeps what has to wait until a service is ready.
class Readiness {
public:
    /// At once, or later and in the order of these calls.
    void Do(Action<void()> action) {
        if (isReady) return action();
        waiting.push_back(std::move(action));
    }
    void BecomeReady() {
        for (; !waiting.empty(); waiting.pop_front()) waiting.front()();
        isReady = true;
    }

private:
    bool isReady = false;
    std::deque<Action<void()>> waiting;
};

}  // namespace Vontra::Zan::Global::AnalyticsService
