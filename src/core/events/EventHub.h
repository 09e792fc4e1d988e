#pragma once

#include <forward_list>
#include <vector>

#include "core/events/Listener.h"

namespace Vontra::Zan::Common::EventController {

/// How long something that was asked for is wanted: as long as a mission lasts, or as long as the game runs.
enum class EventContextType { Scene, Global };

/// The listeners of one event. The newest is called first, and each at most once a call. Listeners may add and remove
/// others and themselves: who comes meanwhile waits for the next call.
class ListenerList {
public:
    void Add(const Listener& listener);
    void Remove(const Listener& listener);
    void Call(const void* parameters);

private:
    void DropGone();

    std::vector<Listener> listeners;  // who goes while they are called leaves a gap
    int calls = 0;                    // that are going on
    bool hasGaps = false;
};

/// Keeps the listeners of someone's events; see IEventController.
class EventHub {
public:
    /// Something of its own for each class of events.
    template <class Event>
    static const void* TypeOf() {
        static const char type = 0;
        return &type;
    }

    void Add(const void* event, const Listener& listener);
    void Remove(const void* event, const Listener& listener);
    /// A failure of one listener ends it all and reaches the caller, unless he was destroyed in this frame: those only
    /// take leave.
    void Raise(const void* event, const void* parameters);

private:
    struct Event {
        const void* type;
        ListenerList listeners;
    };

    Event* Find(const void* type);

    std::forward_list<Event> events;  // they stay in place while others come
};

}  // namespace Vontra::Zan::Common::EventController
