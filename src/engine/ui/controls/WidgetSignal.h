#pragma once

#include <memory>

#include "engine/base/Signal.h"
#include "engine/objects/Guard.h"
#include "engine/ui/Handler.h"

namespace engine {

/// Tells the handler that data names, and then whoever listens: {Button: "PlayClicked"}, or in code
/// button.clicked.Listen(*this, [this] { Play(); });
template <class... Args>
class WidgetSignal : public Handler {
public:
    WidgetSignal() = default;
    /// Copies of templates have their own listeners.
    WidgetSignal(const WidgetSignal& other) : Handler(other) {}
    WidgetSignal& operator=(const WidgetSignal& other) {
        Handler::operator=(other);
        return *this;
    }

    void Listen(Tracked& owner, Action<void(Args...)> action) {
        if (!signal) signal = std::make_unique<Signal<Args...>>();
        signal->Listen(owner, std::move(action));
    }
    /// In place of what that owner has done until now: for rows, which show something else each time.
    void ListenAnew(Tracked& owner, Action<void(Args...)> action) {
        Forget(owner);
        Listen(owner, std::move(action));
    }
    void Forget(const Tracked& owner) {
        if (signal) signal->Forget(owner);
    }
    /// Without the handler from data.
    void ForgetAll() {
        if (signal) signal->ForgetAll();
    }

    void Raise(Component& sender, std::type_identity_t<Args>... args) {
        const auto guard = [&](auto call) { Guard(sender, "event", call); };
        if (*this) guard([&] { Call({sender, Value(args)...}); });
        if (signal) signal->Raise(guard, args...);
    }

private:
    std::unique_ptr<Signal<Args...>> signal;  // few widgets have listeners
};

template <class... Args>
struct TypeIo<WidgetSignal<Args...>> : TypeIo<Handler> {};

}  // namespace engine
