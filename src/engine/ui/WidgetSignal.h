#pragma once

#include <memory>

#include "engine/base/Signal.h"
#include "engine/objects/Guard.h"
#include "engine/ui/Handler.h"

namespace engine {

/// Tells the handler that data names, and then whoever listens: {Button: "PlayClicked"}, or in code
/// button.clicked.Listen(*this, [this] { Play(); });
template <class... Args>
class WidgetSignal {
public:
    WidgetSignal() = default;
    /// Copies of templates have their own listeners.
    WidgetSignal(const WidgetSignal& other) : handler(other.handler) {}
    WidgetSignal& operator=(const WidgetSignal& other) {
        handler = other.handler;
        return *this;
    }

    void Listen(Tracked& owner, Action<void(Args...)> action) {
        if (!signal) signal = std::make_unique<Signal<Args...>>();
        signal->Listen(owner, std::move(action));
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
        if (handler) guard([&] { handler.Call({sender, Value(args)...}); });
        if (signal) signal->Raise(guard, args...);
    }

    const Handler& GetHandler() const { return handler; }

private:
    friend struct TypeIo<WidgetSignal>;
    Handler handler;
    std::unique_ptr<Signal<Args...>> signal;  // few widgets have listeners
};

template <class... Args>
struct TypeIo<WidgetSignal<Args...>> {
    static void Read(const Value& from, WidgetSignal<Args...>& to, Reader& reader) {
        TypeIo<Handler>::Read(from, to.handler, reader);
    }
    static void Write(const WidgetSignal<Args...>& from, Value& to) { TypeIo<Handler>::Write(from.handler, to); }
};

}  // namespace engine
