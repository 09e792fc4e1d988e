/*
 * Runs jobs on one thread and gives their answers on the main thread. Add appends an entry, the
 * thread picks it, works and marks its end, and Poll takes it out and answers it. Both sides share
 * the list under one mutex, and one condition variable tells of new jobs, ended jobs and the stop.
 */
#include "engine/platform/threads/Worker.h"

#include <condition_variable>
#include <list>
#include <mutex>
#include <string>
#include <thread>

#include "engine/base/Log.h"
#include "engine/objects/Time.h"

namespace engine {

struct Worker::State {
    // IsOver compares by order, so the stages that end a job must stay last.
    enum class Stage { Waiting, Running, Done, Failed };
    struct Entry {
        std::unique_ptr<Job> job;
        int queue;
        int due;  // frame of its answer in simulated time
        Stage stage = Stage::Waiting;
        bool dropped = false;

        bool IsOver() const { return stage >= Stage::Done; }
    };
    using Entries = std::list<Entry>;

    explicit State(const Time* time) : time(time) {}

    void RunJobs();
    void RunJob(Entry& entry, std::unique_lock<std::mutex>& lock);
    Entries::iterator NextToRun();
    Entries TakeDue();

    const Time* const time;
    std::mutex mutex;
    std::condition_variable changed;
    // A list, because RunJob keeps a reference to its entry while unlocked: adding or removing
    // others doesn't move it.
    Entries entries;  // in the order of their requests; only the main thread adds and removes
    std::atomic<bool> stopping = false;
    std::thread thread;
};

void Worker::State::RunJobs() {
    std::unique_lock lock(mutex);
    while (true) {
        const auto next = NextToRun();
        // Checked before each job, so those still waiting at the stop never begin.
        if (stopping) return;
        if (next == entries.end()) {
            changed.wait(lock);
        } else {
            RunJob(*next, lock);
        }
    }
}

// Called and left with the lock held, but Work runs without it, so that the main thread can add
// and poll meanwhile. The entry can't vanish: Drop removes waiting ones only, and TakeDue those
// that are over.
void Worker::State::RunJob(Entry& entry, std::unique_lock<std::mutex>& lock) {
    entry.stage = Stage::Running;
    lock.unlock();
    Stage end = Stage::Failed;
    try {
        entry.job->Work();
        end = Stage::Done;
    } catch (const std::exception& error) {
        LogError(std::string("a job failed: ") + error.what());
    } catch (...) {
        LogError("a job failed");
    }
    lock.lock();
    entry.stage = end;
    changed.notify_all();
}

Worker::State::Entries::iterator Worker::State::NextToRun() {
    auto next = entries.end();
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
        // The strict comparison keeps the older of two equals: of queues 1, 0, 0 the second entry
        // runs first.
        if (entry->stage == Stage::Waiting && (next == entries.end() || entry->queue < next->queue)) next = entry;
    }
    return next;
}

/// One job whose answer is due, or none.
Worker::State::Entries Worker::State::TakeDue() {
    std::unique_lock lock(mutex);
    Entries taken;
    auto entry = entries.begin();
    // In simulated time only the oldest entry counts, and it is waited for, so answers keep the
    // order and frame of their requests on a slow machine too: asked in frame 10, answered in
    // frame 16. Otherwise the oldest job that is over is taken, past those still running or
    // waiting.
    if (time && time->IsSimulated()) {
        if (entry == entries.end() || entry->due > time->Frame()) return taken;
        changed.wait(lock, [&] { return entry->IsOver(); });
    } else {
        while (entry != entries.end() && !entry->IsOver()) ++entry;
        if (entry == entries.end()) return taken;
    }
    // Moves the entry out of the shared list, so Poll can answer it without the lock.
    taken.splice(taken.begin(), entries, entry);
    return taken;
}

Worker::Worker(const Time* time) : state(new State(time)) {
    state->thread = std::thread([state = state.get()] { state->RunJobs(); });
}

Worker::~Worker() {
    {
        // Without the lock the thread could miss the signal between its check of `stopping` and
        // its wait, and join would hang.
        const std::lock_guard lock(state->mutex);
        state->stopping = true;
    }
    state->changed.notify_all();
    state->thread.join();
}

void Worker::Add(std::unique_ptr<Job> job, int queue) {
    const std::lock_guard lock(state->mutex);
    state->entries.push_back({std::move(job), queue, state->time ? state->time->Frame() + AnswerFrames : 0});
    state->changed.notify_all();
}

void Worker::Drop(int queue) {
    const std::lock_guard lock(state->mutex);
    // A running job is only marked; Poll later discards it without an answer.
    for (State::Entry& entry : state->entries) entry.dropped |= entry.queue == queue;
    state->entries.remove_if(
        [](const State::Entry& entry) { return entry.dropped && entry.stage == State::Stage::Waiting; });
}

void Worker::Poll() {
    while (true) {
        // Taken one by one, so an answer may add jobs, or drop a queue whose finished jobs are
        // still to be answered.
        const State::Entries due = state->TakeDue();
        if (due.empty()) return;
        const State::Entry& entry = due.front();
        if (entry.stage == State::Stage::Done && !entry.dropped) entry.job->Answer();
    }
}

void Worker::Finish() {
    std::unique_lock lock(state->mutex);
    state->changed.wait(lock, [this] {
        for (const State::Entry& entry : state->entries) {
            if (!entry.IsOver()) return false;
        }
        return true;
    });
    // Makes all of them due, so the next Poll doesn't hold them back for their frames.
    for (State::Entry& entry : state->entries) entry.due = 0;
}

const std::atomic<bool>& Worker::IsStopping() const { return state->stopping; }

}  // namespace engine
