#pragma once

#include <coroutine>
#include <exception>
#include <utility>

#include "engine/base/Action.h"
#include "engine/objects/Component.h"

namespace engine {

/// What a routine waits for.
struct Wait {
    enum class For { Frame, EndOfFrame, Step, Time, Condition };
    For what = For::Frame;
    float seconds = 0;
    Clock clock = Clock::Scaled;
    Action<bool()> condition;
};

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }  ///< after drawing
inline Wait NextStep() { return {Wait::For::Step}; }          ///< after the next physics step
inline Wait Seconds(float seconds, Clock clock = Clock::Scaled) { return {Wait::For::Time, seconds, clock}; }
/// Asked once a frame.
inline Wait Until(Action<bool()> condition) { return {Wait::For::Condition, 0, Clock::Scaled, std::move(condition)}; }

/// Work over several frames, written as one function: `Routine Open() { co_await Seconds(0.3f); ... }`, run by
/// `Start(Open())`.
class Routine {
public:
    struct promise_type {
        Wait wait;
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
        std::suspend_always await_transform(Wait next) {
            wait = std::move(next);
            return {};
        }
    };

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Routine() {
        if (handle) handle.destroy();
    }

    bool IsDone() const { return handle.done(); }
    const Wait& Waiting() const { return handle.promise().wait; }
    /// Goes on to the next wait or to the end; throws what the routine throws.
    void Resume() {
        handle.resume();
        if (handle.promise().failure) std::rethrow_exception(handle.promise().failure);
    }

private:
    explicit Routine(std::coroutine_handle<promise_type> handle) : handle(handle) {}
    std::coroutine_handle<promise_type> handle;
};

}  // namespace engine
