#pragma once

#include <ctime>

/// That this thread has had, in microseconds: what else the machine does counts least there.
inline double ProcessorTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e6 + static_cast<double>(time.tv_nsec) * 1e-3;
}
