#pragma once

#include <vector>

#include "engine/objects/Callbacks.h"

namespace engine {

class Component;

/// The running components that get one of the frequent callbacks, in the order in which they began to run.
class CallbackList {
public:
    explicit CallbackList(Callback callback) : callback(callback) {}

    void Add(Component& component);
    void Remove(Component& component);
    /// Calls `function` on each that has been started; those that join meanwhile wait for the next time.
    void Run(void (Component::*function)(), const char* name);

private:
    int& IndexIn(Component& component) const;
    void Compact();

    const Callback callback;
    std::vector<Component*> components;  // null where one has left
    bool hasGaps = false;
};

}  // namespace engine
