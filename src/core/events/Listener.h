#pragma once

#include "core/Names.h"
#include "engine/base/Tracked.h"

namespace Vontra::Zan::Common::EventController {

/// An operation of an object, to be called when something happens. Two are equal when they are the same operation of
/// the same object; another object that has got the memory of a freed one is not the same. It lasts until its owner is
/// freed, so an object still hears of the end of its own scene.
class Listener {
public:
    using Function = void (*)(void* object, const void* parameters);

    Listener() = default;
    Listener(Tracked* owner, void* object, Function function) : owner(owner), object(object), function(function) {}

    bool IsGone() const { return !owner.GetUntilFreed(); }
    bool IsDestroyed() const { return !owner; }
    void Call(const void* parameters) const { function(object, parameters); }
    bool operator==(const Listener& other) const {
        return object == other.object && function == other.function && IsGone() == other.IsGone();
    }

private:
    Ref<Tracked> owner;
    void* object = nullptr;
    Function function = nullptr;
};

/// A listener to whom such parameters can be handed.
template <class Parameters>
struct ListenerOf : Listener {
    using Listener::Listener;
};

/// What On() gives: a listener to any parameters that its operation takes.
template <auto operation, class Object, class Owner>
struct Bound {
    Owner* owner;

    template <class Parameters>
    operator ListenerOf<Parameters>() const {
        return {owner, static_cast<Object*>(owner), &Call<Parameters>};
    }

private:
    template <class Parameters>
    static void Call(void* object, const void* parameters) {
        Object& self = *static_cast<Object*>(object);
        if constexpr (requires { (self.*operation)(); }) {
            (self.*operation)();
        } else {
            (self.*operation)(*static_cast<const Parameters*>(parameters));
        }
    }
};

template <class Operation>
struct OperationTraits;
template <class Signature, class Class>
struct OperationTraits<Signature Class::*> {
    using Object = Class;
};

/// `On<&Radio::OnPause>(this)`: OnPause takes the event's parameters, or nothing. The object must be Tracked, as all
/// components are.
template <auto operation, class Owner>
auto On(Owner* owner) {
    return Bound<operation, typename OperationTraits<decltype(operation)>::Object, Owner>{owner};
}

}  // namespace Vontra::Zan::Common::EventController

namespace Vontra {
using namespace Zan::Common::EventController;
}
