/*
 * Times frames by the processor time of their thread, while a timer interrupts that thread with
 * SIGPROF and a handler stores its call stack. Measure forgets the old stacks, runs one frame and
 * keeps the new ones only if the frame was slow. Print sorts the times, has addr2line turn the
 * addresses into names and prints the slow frames as trees of calls. The handler can't reach an
 * object, so the samples and their count are static and only one instance can measure at a time.
 * Construct it on the thread whose frames are measured, since the timer signals that one.
 */
#pragma once

#include <execinfo.h>
#include <signal.h>
#include <time.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <map>
#include <string>
#include <vector>

/// Measures the processor time of frames, and keeps what the slow ones were busy with. Other programs don't count.
class SlowFrames {
public:
    explicit SlowFrames(float slowFrom) : slowFrom(slowFrom) {
        // Allocating in a signal handler can hang when the signal lands inside malloc, so this
        // happens before the timer starts.
        void* warmUp[2];
        backtrace(warmUp, 2);  // its first call allocates
        struct sigaction action {};
        action.sa_handler = [](int) {
            // A full buffer drops what follows: 2000 samples at 0.4 ms last for 0.8 s.
            if (count == MostSamples) return;
            Sample& sample = samples[count];
            count = count + 1;
            sample.depth = backtrace(sample.stack.data(), static_cast<int>(sample.stack.size()));
        };
        // System calls that the signal interrupts are resumed where possible instead of failing
        // with EINTR.
        action.sa_flags = SA_RESTART;
        sigaction(SIGPROF, &action, nullptr);
        sigevent event{};
        // Linux only: the signal goes to this one thread and not to whichever the process offers.
        event.sigev_notify = SIGEV_THREAD_ID;
        event._sigev_un._tid = gettid();
        event.sigev_signo = SIGPROF;
        timer_create(CLOCK_MONOTONIC, &event, &timer);
        // In ns: a sample each 0.4 ms, about 50 in 20 ms. The timer follows real time but Now
        // counts processor time, so a frame that waits can have more samples than its time
        // suggests.
        const itimerspec interval{{0, 400'000}, {0, 400'000}};
        timer_settime(timer, 0, &interval, nullptr);
    }
    ~SlowFrames() { timer_delete(timer); }

    template <class Run, class Describe>
    void Measure(Run run, Describe describe) {
        // Drops what the timer collected since the last frame.
        count = 0;
        const double start = Now();
        run();
        const float took = static_cast<float>(Now() - start);
        times.push_back(took);
        // Describes the frame only if it was slow, and after its time is taken, so the description
        // doesn't count.
        if (took >= slowFrom) slow.push_back({took, describe(), {samples.begin(), samples.begin() + count}});
    }

    void Print() {
        // Without frames, size() - 1 below would wrap around.
        if (times.empty()) return;
        std::vector<float> sorted = times;
        std::ranges::sort(sorted);
        // Rounds the index down: of 1000 sorted times, 0.99 gives 989.01 and so the one at 989.
        const auto at = [&](double share) {
            return sorted[static_cast<size_t>(share * static_cast<double>(sorted.size() - 1))];
        };
        std::printf(
            "%zu frames: half of them under %.2f ms, 99 of 100 under %.2f ms, the worst %.2f ms, %zu over %.0f ms\n",
            sorted.size(), at(0.5), at(0.99), sorted.back(), slow.size(), slowFrom);
        // Slowest first, so the 12 printed one by one are the worst; the sum at the end takes in
        // all of them.
        std::ranges::sort(slow, std::greater(), &Slow::took);
        ReadNames();
        for (size_t i = 0; i < std::min<size_t>(slow.size(), 12); ++i) {
            std::printf("%.1f ms, %s\n", slow[i].took, slow[i].where.c_str());
            PrintBelow(slow[i].samples, "", 0);
        }
        std::vector<Sample> all;
        for (const Slow& each : slow) all.insert(all.end(), each.samples.begin(), each.samples.end());
        std::printf("all slow frames together\n");
        PrintBelow(all, "", 0);
    }

private:
    struct Sample {
        // Innermost call first. A deeper stack loses its outermost callers.
        std::array<void*, 48> stack;
        // How many entries of the stack are filled; those behind it mean nothing.
        int depth;
    };
    struct Slow {
        float took;  // ms
        std::string where;
        std::vector<Sample> samples;
    };
    static constexpr int MostSamples = 2000;

    static double Now() {
        timespec now{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
        return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
    }

    // Writes each address once, a line each, and reads the answers in the same order, so the two
    // lists must stay in step.
    void ReadNames() {
        std::ifstream maps("/proc/self/maps");
        // The file begins with the start of the first mapping in hex, and strtoull stops at the
        // dash behind it. This is taken as the program's load address.
        const uintptr_t base =
            std::strtoull(std::string(std::istreambuf_iterator<char>(maps), {}).c_str(), nullptr, 16);
        std::vector<void*> addresses;
        for (const Slow& each : slow) {
            for (const Sample& sample : each.samples)
                addresses.insert(addresses.end(), sample.stack.begin(), sample.stack.begin() + sample.depth);
        }
        std::ranges::sort(addresses);
        addresses.erase(std::unique(addresses.begin(), addresses.end()), addresses.end());
        const std::string list = "/tmp/addresses." + std::to_string(getpid());
        std::ofstream file(list);
        // A return address points behind its call, so one less falls inside the call. With a base
        // of 0x555500000000, 0x555500001235 becomes 0x1234.
        for (const void* address : addresses)
            file << "0x" << std::hex << reinterpret_cast<uintptr_t>(address) - base - 1 << '\n';
        file.close();
        // addr2line answers with two lines for an address, function and place, which paste joins
        // with a tab.
        const std::string command =
            "addr2line -f -C -s -e /proc/" + std::to_string(getpid()) + "/exe < " + list + " | paste - -";
        FILE* const lines = popen(command.c_str(), "r");
        char line[4096];
        for (const void* address : addresses) {
            if (!std::fgets(line, sizeof line, lines)) break;
            // Cuts off the parameters and the place: "Town::Draw(int)" becomes "Town::Draw". An
            // unknown function gets an empty name, which PrintBelow passes through without showing
            // it.
            std::string name(line, std::strcspn(line, "(\t\n"));
            names[address] = name == "??" ? "" : name;
        }
        pclose(lines);
        std::remove(list.c_str());
    }

    /// What at least a tenth of a frame was spent in, each below its caller.
    void PrintBelow(const std::vector<Sample>& samples, const std::string& indent, int level, size_t whole = 0) {
        // Only the outer call leaves it at 0. The shares further down thus refer to the whole
        // frame and not to the caller.
        if (whole == 0) whole = samples.size();
        if (level > 40) return;
        std::map<std::string, std::vector<Sample>> callees;
        for (const Sample& sample : samples) {
            // Level 0 is the outermost call: a stack of 10 starts at entry 9. Entries 0 and 1 are
            // the handler and the signal's return code, not the frame's work.
            const int at = sample.depth - 1 - level;
            if (at >= 2) callees[names[sample.stack[static_cast<size_t>(at)]]].push_back(sample);
        }
        for (const auto& [name, below] : callees) {
            // The limit is a twelfth: of 100 samples, 9 are enough (108) and 8 are not (96).
            if (below.size() * 12 < whole || below.empty()) continue;
            // The six outermost levels are walked but not printed, and only printed ones indent
            // what is below them.
            const bool isShown = !name.empty() && level > 5;
            if (isShown) std::printf("  %s%zu%% %.110s\n", indent.c_str(), below.size() * 100 / whole, name.c_str());
            PrintBelow(below, isShown ? indent + " " : indent, level + 1, whole);
        }
    }

    static inline std::array<Sample, MostSamples> samples;
    // Volatile, because the handler changes it in the midst of the thread's other code.
    static inline volatile int count = 0;

    const float slowFrom;  // ms
    timer_t timer{};
    std::vector<float> times;  // ms
    std::vector<Slow> slow;
    std::map<const void*, std::string> names;
};
