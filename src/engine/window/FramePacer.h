#pragma once

#include <cstdint>

namespace engine {

/// Keeps frames evenly apart, sleeping in between.
class FramePacer {
public:
    explicit FramePacer(int framesPerSecond) { SetLimit(framesPerSecond); }

    void SetLimit(int framesPerSecond) { interval = 1'000'000'000 / framesPerSecond; }
    /// Returns when the next frame is due: at once after a frame that took too long.
    void Wait();

private:
    int64_t interval;  // ns
    int64_t due = 0;   // ns, by the steady clock
};

}  // namespace engine
