/*
 * Runs routines and timed calls when their moment comes. Start runs a routine up to its first
 * wait, and Resume then notes when that wait began and is due. Run looks through the routines at
 * each moment of the frame, while timed calls get their turn after the routines in RunFrame.
 */
#include "engine/objects/Waits.h"

#include "engine/objects/Guard.h"
#include "engine/objects/Time.h"

namespace engine {

namespace {

constexpr double Tolerance = 1e-6;  // s: sums of frame times end a hair beside the round number

}  // namespace

double Waits::Now(Clock clock) const { return clock == Clock::Scaled ? time.Now() : time.UnscaledNow(); }

void Waits::Start(Component& owner, Routine routine) {
    owner.hasRoutines = true;
    Resume(routines.emplace_back(RunningRoutine{&owner, std::move(routine)}));
}

// Marks them and leaves the erasing to the end of Run, because a routine may end its own owner's
// routines while the list is being walked.
void Waits::EndRoutines(Component& owner) {
    for (RunningRoutine& each : routines) each.ended |= each.owner == &owner;
    owner.hasRoutines = false;
}

void Waits::CallAfter(Component& owner, float seconds, Action<void()> action, Clock clock) {
    calls.push_back({&owner, std::move(action), Now(clock) + seconds, clock});
}

void Waits::Resume(RunningRoutine& each) {
    Guard(*each.owner, "routine", [&] { each.routine.Resume(); });
    each.frame = time.Frame();
    if (each.routine.IsDone()) {
        each.ended = true;
    } else {
        each.due = Now(each.routine.Waiting().clock) + each.routine.Waiting().seconds;
    }
}

bool Waits::IsDue(const RunningRoutine& each, Wait::For moment) const {
    const Wait& wait = each.routine.Waiting();
    if (moment != Wait::For::Frame) return wait.what == moment;
    // A wait for a frame that begins in frame 7 is not due before frame 8, even if Run comes later
    // in frame 7.
    return (wait.what == Wait::For::Frame && each.frame < time.Frame()) ||
           (wait.what == Wait::For::Time && each.due <= Now(wait.clock) + Tolerance) ||
           (wait.what == Wait::For::Condition && wait.condition());
}

void Waits::Run(Wait::For moment) {
    auto each = routines.begin();
    // Counted beforehand: routines started meanwhile are appended and stay out of this pass.
    for (size_t left = routines.size(); left > 0; --left, ++each) {
        if (each->ended) continue;
        bool due = false;
        if (!Guard(*each->owner, "wait", [&] { due = IsDue(*each, moment); })) each->ended = true;
        if (due && !each->ended) Resume(*each);
    }
    std::erase_if(routines, [](const RunningRoutine& each) { return each.ended; });
}

void Waits::RunFrame() {
    Run(Wait::For::Frame);
    RunTimedCalls();
}

void Waits::RunTimedCalls() {
    auto each = calls.begin();
    for (size_t left = calls.size(); left > 0; --left) {
        if (!each->owner) {
            each = calls.erase(each);
        } else if (each->due <= Now(each->clock) + Tolerance) {
            Component& owner = *each->owner;
            Guard(owner, "timed call", [&] { each->action(); });
            // Erased after the call, since the action lives in the list's node.
            each = calls.erase(each);
        } else {
            ++each;
        }
    }
}

}  // namespace engine
