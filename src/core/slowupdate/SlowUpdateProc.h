#pragma once

#include "core/Names.h"
#include "engine/base/Action.h"

namespace Vontra::Zan::Common::SlowUpdate {

/// Work that is due every so many seconds, not every frame. It has no clock: its owner feeds it, with scaled time
/// (`GetTime().Delta()`) or with real time (`GetTime().UnscaledDelta()`). The first call comes at once.
class SlowUpdateProc {
public:
    SlowUpdateProc(Action<void()> slowUpdate, float updateTime)
        : slowUpdate(std::move(slowUpdate)), updateTime(updateTime) {}

    /// Calls at most once. What it comes too late is taken off the next wait.
    void ProceedOnFixedUpdate(float deltaTime);
    /// Calls now, and leaves the next call where it was.
    void CallTick() { slowUpdate(); }
    /// Calls now, and next after a whole period.
    void CallTickAndReset();

    /// Within a call: the time since the last one.
    float DeltaTime() const { return static_cast<float>(updateTime - updateCurrentTime); }
    float UpdateTime() const { return updateTime; }
    void SetUpdateTime(float seconds) { updateTime = seconds; }  ///< from the next call on

private:
    Action<void()> slowUpdate;
    float updateTime;              // s
    double updateCurrentTime = 0;  // s until the next call
};

}  // namespace Vontra::Zan::Common::SlowUpdate

namespace Vontra {
using namespace Zan::Common::SlowUpdate;
}
