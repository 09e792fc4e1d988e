#include "engine/window/FramePacer.h"

#include <chrono>
#include <thread>

namespace engine {

void FramePacer::Wait() {
    using Clock = std::chrono::steady_clock;
    using std::chrono::nanoseconds;
    const int64_t now = std::chrono::duration_cast<nanoseconds>(Clock::now().time_since_epoch()).count();
    // A late frame moves the beat: hurrying after it would make the next ones uneven.
    due = now > due + interval ? now : due + interval;
    if (due > now) std::this_thread::sleep_for(nanoseconds(due - now));
}

}  // namespace engine
