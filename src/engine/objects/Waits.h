#pragma once

#include <list>

#include "engine/objects/Routine.h"

namespace engine {

/// All routines and timed calls of a world, in the order in which they were started.
class Waits {
public:
    explicit Waits(const Time& time) : time(time) {}

    void Start(Component& owner, Routine routine);
    void EndRoutines(Component& owner);
    void CallAfter(Component& owner, float seconds, Action<void()> action, Clock clock);

    /// Resumes what waits for this moment; those that begin to wait meanwhile have to wait for the next one.
    void RunFrame();
    void RunStep() { Run(Wait::For::Step); }
    void RunEndOfFrame() { Run(Wait::For::EndOfFrame); }

private:
    struct RunningRoutine {
        Component* owner;  // ends them before it is freed
        Routine routine;
        double due = 0;
        int frame = 0;  // in which it began to wait
        bool ended = false;
    };
    struct TimedCall {
        Ref<Component> owner;
        Action<void()> action;
        double due;
        Clock clock;
    };

    double Now(Clock clock) const;
    bool IsDue(const RunningRoutine& each, Wait::For moment) const;
    void Run(Wait::For moment);
    void Resume(RunningRoutine& each);
    void RunTimedCalls();

    const Time& time;
    std::list<RunningRoutine> routines;  // a list: they start and end while others run
    std::list<TimedCall> calls;
};

}  // namespace engine
