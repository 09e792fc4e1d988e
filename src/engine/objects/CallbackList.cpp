/*
 * Calls one function on many components, which may come and go during the calls. Each component
 * stores its own index, so Remove needs no search and only leaves a null, and the gaps are closed
 * when the next Run begins.
 */
#include "engine/objects/CallbackList.h"

#include "engine/objects/Component.h"
#include "engine/objects/Guard.h"

namespace engine {

int& CallbackList::IndexIn(Component& component) const { return component.listIndex[static_cast<int>(callback)]; }

void CallbackList::Add(Component& component) {
    IndexIn(component) = static_cast<int>(components.size());
    components.push_back(&component);
}

void CallbackList::Remove(Component& component) {
    int& index = IndexIn(component);
    if (index < 0) return;
    components[index] = nullptr;
    index = -1;
    hasGaps = true;
}

void CallbackList::Run(void (Component::*function)(), const char* name) {
    if (hasGaps) Compact();
    // The count is fixed here and elements are reached by index, because a callback may add
    // components and make the vector move.
    const size_t count = components.size();
    for (size_t i = 0; i < count; ++i) {
        Component* const component = components[i];
        if (component && component->started) Guard(*component, name, [&] { (component->*function)(); });
    }
}

void CallbackList::Compact() {
    size_t kept = 0;
    // Closes the gaps in place and keeps the order: A, null, C becomes A, C, and C's index goes
    // from 2 to 1.
    for (Component* component : components) {
        if (!component) continue;
        IndexIn(*component) = static_cast<int>(kept);
        components[kept++] = component;
    }
    components.resize(kept);
    hasGaps = false;
}

}  // namespace engine
