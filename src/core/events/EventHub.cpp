#include "core/events/EventHub.h"

#include <algorithm>

#include "core/container/BaseBindoraContext.h"
#include "core/container/Contexts.h"
#include "core/scenes/SceneEvents.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"

namespace Vontra::Zan::Common::EventController {

EventContextType ContextOf(const engine::Component& listener) {
    World& world = listener.GetWorld();
    const Object& object = listener.Owner();
    const BaseBindoraContext* const global = Contexts::Of(world).global.Get();
    const bool isGlobal = (global && object.IsUnder(global->Owner())) || &object.GetScene() == &world.GetScenes().Permanent();
    return isGlobal ? EventContextType::Global : EventContextType::Scene;
}

void ListenerList::Add(const Listener& listener) {
    if (std::find(listeners.begin(), listeners.end(), listener) == listeners.end()) listeners.push_back(listener);
}

void ListenerList::Remove(const Listener& listener) {
    const auto place = std::find(listeners.begin(), listeners.end(), listener);
    if (place == listeners.end()) return;
    *place = {};
    DropGone();
}

void ListenerList::Clear() {
    std::fill(listeners.begin(), listeners.end(), Listener());
    DropGone();
}

void ListenerList::DropGone() {
    hasGaps = calls > 0;
    if (!hasGaps) std::erase_if(listeners, [](const Listener& each) { return each.IsGone(); });
}

void ListenerList::Call(const void* parameters) {
    struct Calling {
        ListenerList& list;
        explicit Calling(ListenerList& list) : list(list) { ++list.calls; }
        ~Calling() {
            --list.calls;
            if (list.hasGaps) list.DropGone();
        }
    } calling(*this);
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

ListenerList& EventHub::GetEventList(const void* type, EventContextType context) {
    Event* event = Find(type);
    if (!event) event = &events.emplace_front(Event{type, {}, {}});
    return context == EventContextType::Scene ? event->scene : event->global;
}

void EventHub::Add(const void* event, EventContextType context, const Listener& listener) {
    GetEventList(event, context).Add(listener);
}

void EventHub::Remove(const void* event, EventContextType context, const Listener& listener) {
    GetEventList(event, context).Remove(listener);
}

void EventHub::Raise(const void* type, const void* parameters) {
    Event* const event = Find(type);
    if (!event) return;
    event->scene.Call(parameters);
    event->global.Call(parameters);
}

void EventHub::SubscribeOnSceneUnload(SceneEventController& loadSceneManager) {
    loadSceneManager.AddListener<UnloadSceneEvent>(On<&EventHub::OnSceneUnload>(this), EventContextType::Global);
}

void EventHub::OnSceneUnload(const SceneEventParametrs& parameters) {
    if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Mission) return;
    for (Event& event : events) event.scene.Clear();
}

}  // namespace Vontra::Zan::Common::EventController
