#pragma once

#include <stdexcept>
#include <type_traits>
#include <utility>

namespace engine {

template <class Signature>
class Action;

/// Something to be called later; it is moved, never copied, and may hold anything. An empty one does nothing. While it
/// runs it may be replaced or destroyed: what it holds lasts until it returns.
template <class Result, class... Args>
class Action<Result(Args...)> {
public:
    Action() = default;
    template <class Callable>
        requires(!std::is_same_v<std::remove_cvref_t<Callable>, Action> && std::is_invocable_r_v<Result, Callable&, Args...>)
    Action(Callable&& callable) {
        using Held = Kept<std::decay_t<Callable>>;
        kept = new Held{std::forward<Callable>(callable)};
        call = [](void* self, Args... args) -> Result {
            const Use<Held> use(self);
            return use.held.callable(std::forward<Args>(args)...);
        };
        free = &Use<Held>::End;
    }
    Action(Action&& other) noexcept { Swap(other); }
    Action& operator=(Action&& other) noexcept {
        Action taken(std::move(other));
        Swap(taken);
        return *this;
    }
    ~Action() {
        if (kept) free(kept);
    }

    explicit operator bool() const { return kept; }
    Result operator()(Args... args) const { return call(kept, std::forward<Args>(args)...); }

private:
    template <class Callable>
    struct Kept {
        Callable callable;
        int users = 1;  // the action, and each call that runs
    };
    template <class Held>
    struct Use {
        explicit Use(void* kept) : held(*static_cast<Held*>(kept)) { ++held.users; }
        ~Use() { End(&held); }
        static void End(void* kept) {
            if (--static_cast<Held*>(kept)->users == 0) delete static_cast<Held*>(kept);
        }
        Held& held;
    };

    static Result DoNothing(void*, Args...) {
        if constexpr (std::is_reference_v<Result>) throw std::logic_error("an empty action has no such answer");
        else return Result();
    }
    void Swap(Action& other) {
        std::swap(kept, other.kept);
        std::swap(call, other.call);
        std::swap(free, other.free);
    }

    void* kept = nullptr;
    Result (*call)(void*, Args...) = &DoNothing;
    void (*free)(void*) = nullptr;
};

}  // namespace engine
