#pragma once

#include <cstddef>
#include <deque>

#include "engine/base/Action.h"
#include "engine/base/Tracked.h"

namespace engine {

/// Calls listeners in the order in which they came. A listener is dropped once its owner is freed; it may add and
/// remove listeners, itself too, while it is called.
template <class... Args>
class Signal {
public:
    void Listen(Tracked& owner, Action<void(Args...)> action) { listeners.push_back({&owner, std::move(action)}); }

    void Forget(const Tracked& owner) {
        for (Listener& listener : listeners) {
            if (listener.owner.Is(&owner)) listener.owner = {};
        }
        DropGone();
    }

    void ForgetAll() {
        for (Listener& listener : listeners) listener.owner = {};
        DropGone();
    }

    /// `guard` gets each call as something to run, so that one listener's failure stays its own.
    template <class Guard>
    void Raise(Guard guard, Args... args) {
        ++raising;
        const size_t count = listeners.size();
        for (size_t i = 0; i < count; ++i) {
            if (listeners[i].owner.GetUntilFreed()) guard([&] { listeners[i].action(args...); });
        }
        --raising;
        DropGone();
    }

private:
    struct Listener {
        Ref<Tracked> owner;
        Action<void(Args...)> action;
    };

    void DropGone() {
        if (raising == 0) std::erase_if(listeners, [](const Listener& each) { return !each.owner.GetUntilFreed(); });
    }

    std::deque<Listener> listeners;  // a listener that runs stays in place while others come
    int raising = 0;
};

}  // namespace engine
