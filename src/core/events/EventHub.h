#pragma once

#include <forward_list>
#include <vector>

#include "core/events/Listener.h"

namespace engine {
class Component;
}

namespace Vontra::Zan::Global::LoadScene {
struct SceneEvent;
struct SceneEventParametrs;
}  // namespace Vontra::Zan::Global::LoadScene

namespace Vontra::Zan::Common::EventController {

template <class Base, class Parameters>
class IEventController;
using SceneEventController = IEventController<Global::LoadScene::SceneEvent, Global::LoadScene::SceneEventParametrs>;

/// How long someone listens: as long as a mission lasts, or as long as the game runs.
enum class EventContextType { Scene, Global };

/// Global for beans of the global context and permanent objects.
EventContextType ContextOf(const engine::Component& listener);

/// The listeners of one event in one context. The newest is called first, and each at most once a call. Listeners may
/// add and remove others and themselves: who comes meanwhile waits for the next call.
class ListenerList {
public:
    void Add(const Listener& listener);
    void Remove(const Listener& listener);
    void Clear();
    void Call(const void* parameters);

private:
    void DropGone();

    std::vector<Listener> listeners;  // who goes while they are called leaves a gap
    int calls = 0;                    // that are going on
    bool hasGaps = false;
};

/// Keeps the listeners of someone's events; see IEventController.
class EventHub : public Tracked {
public:
    /// Something of its own for each class of events.
    template <class Event>
    static const void* TypeOf() {
        static const char type = 0;
        return &type;
    }

    void Add(const void* event, EventContextType context, const Listener& listener);
    void Remove(const void* event, EventContextType context, const Listener& listener);
    /// First those of the scene, then the global ones. A failure of one ends it all and reaches the caller, unless the
    /// listener was destroyed in this frame: those only take leave.
    void Raise(const void* event, const void* parameters);
    void SubscribeOnSceneUnload(SceneEventController& loadSceneManager);

private:
    struct Event {
        const void* type;
        ListenerList scene, global;
    };

    Event* Find(const void* type);
    ListenerList& GetEventList(const void* type, EventContextType context);
    void OnSceneUnload(const Global::LoadScene::SceneEventParametrs& parameters);

    std::forward_list<Event> events;  // they stay in place while others come
};

}  // namespace Vontra::Zan::Common::EventController
