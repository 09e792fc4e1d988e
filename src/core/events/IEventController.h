#pragma once

#include <concepts>

#include "core/events/EventHub.h"

namespace Vontra::Zan::Common::EventController {

/// What someone announces. Events are empty classes below a common one: their class tells them apart, and none is made.
struct BaseEvent {
    BaseEvent() = delete;
};

/// What others see of the one who announces events: `manager->AddListener<PauseEvent>(On<&Radio::OnPause>(this));`.
/// Its owner inherits the rest: `RaiseEvent<PauseEvent>({...})`. Listeners get exactly the class that they ask for.
template <class Base, class Parameters>
class IEventController {
    static_assert(std::is_base_of_v<BaseEvent, Base>);

public:
    /// As long as the listening object lasts.
    template <std::derived_from<Base> Event>
    void AddListener(const ListenerOf<Parameters>& listener) {
        eventController.Add(EventHub::TypeOf<Event>(), listener);
    }
    template <std::derived_from<Base> Event>
    void RemoveListener(const ListenerOf<Parameters>& listener) {
        eventController.Remove(EventHub::TypeOf<Event>(), listener);
    }

protected:
    template <std::derived_from<Base> Event>
    void RaiseEvent(Parameters parameters) {  // a copy: a listener may make the owner refill his own
        eventController.Raise(EventHub::TypeOf<Event>(), &parameters);
    }

private:
    EventHub eventController;
};

}  // namespace Vontra::Zan::Common::EventController
