/*
 * Keeps a list of listeners for each event and calls them from the newest to the oldest. While
 * calls are going on, the list only blanks or appends entries; the gaps are swept out when the
 * outermost call ends.
 */
#include "core/events/EventHub.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace Vontra::Zan::Common::EventController {

void ListenerList::Add(const Listener& listener) {
    if (std::find(listeners.begin(), listeners.end(), listener) != listeners.end()) return;
    DropGone();
    listeners.push_back(listener);
}

void ListenerList::Remove(const Listener& listener) {
    const auto place = std::find(listeners.begin(), listeners.end(), listener);
    if (place == listeners.end()) return;
    *place = {};
    DropGone();
}

void ListenerList::DropGone() {
    // During a call this only notes that there are gaps, since erasing would shift the indexes
    // that Call walks by. When a nested call ends, `calls` is still 1 and the note stays; the
    // outer one brings it to 0 and sweeps.
    hasGaps = calls > 0;
    if (!hasGaps) std::erase_if(listeners, [](const Listener& each) { return each.IsGone(); });
}

void ListenerList::Call(const void* parameters) {
    struct Calling {
        ListenerList& list;
        explicit Calling(ListenerList& list) : list(list) { ++list.calls; }
        // A destructor, so that the count also goes down when a listener throws.
        ~Calling() {
            --list.calls;
            if (list.hasGaps) list.DropGone();
        }
    } calling(*this);
    // The size is read once: with 3 listeners the indexes are 2, 1, 0, and one added meanwhile at
    // 3 isn't reached.
    for (size_t i = listeners.size(); i-- > 0;) {
        if (listeners[i].IsGone()) {
            hasGaps = true;
        } else if (listeners[i].IsDestroyed()) {
            RunLogged("a destroyed listener", [&] { listeners[i].Call(parameters); });
        } else {
            listeners[i].Call(parameters);
        }
    }
}

EventHub::Event* EventHub::Find(const void* type) {
    for (Event& event : events) {
        if (event.type == type) return &event;
    }
    return nullptr;
}

void EventHub::Add(const void* type, const Listener& listener) {
    Event* const event = Find(type);
    (event ? *event : events.emplace_front(Event{type, {}})).listeners.Add(listener);
}

void EventHub::Remove(const void* type, const Listener& listener) {
    if (Event* const event = Find(type)) event->listeners.Remove(listener);
}

void EventHub::Raise(const void* type, const void* parameters) {
    if (Event* const event = Find(type)) event->listeners.Call(parameters);
}

}  // namespace Vontra::Zan::Common::EventController
