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
    template <std::derived_from<Base> Event>
    void AddListener(const ListenerOf<Parameters>& listener, EventContextType context) {
        eventController.Add(EventHub::TypeOf<Event>(), context, listener);
    }
    /// As long as the listening component has its place: to the end of the mission, or of the game.
    template <std::derived_from<Base> Event, auto operation, class Object, std::derived_from<engine::Component> Owner>
    void AddListener(const Bound<operation, Object, Owner>& listener) {
        AddListener<Event>(listener, ContextOf(*listener.owner));
    }
    template <std::derived_from<Base> Event, auto operation, class Object, std::derived_from<engine::Component> Owner>
    void RemoveListener(const Bound<operation, Object, Owner>& listener) {
        RemoveListener<Event>(listener, ContextOf(*listener.owner));
    }
    template <std::derived_from<Base> Event>
    void RemoveListener(const ListenerOf<Parameters>& listener, EventContextType context) {
        eventController.Remove(EventHub::TypeOf<Event>(), context, listener);
    }

protected:
    template <std::derived_from<Base> Event>
    void RaiseEvent(Parameters parameters) {  // a copy: a listener may make the owner refill his own
        eventController.Raise(EventHub::TypeOf<Event>(), &parameters);
    }
    /// From now on, the end of a mission ends what was listened to in the context of its scene.
    void SubscribeOnSceneUnload(SceneEventController& loadSceneManager) {
        eventController.SubscribeOnSceneUnload(loadSceneManager);
    }

private:
    EventHub eventController;
};

}  // namespace Vontra::Zan::Common::EventController
