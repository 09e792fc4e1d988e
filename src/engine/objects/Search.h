#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace engine {

// Components by class or by interface, in the order in which they stand: parents first, then children in order.

enum class Inactive { Skipped, Included };

template <class T>
T* FindComponent(const Object& object) {
    for (Component* component : object.Components()) {
        if constexpr (std::is_final_v<T> && std::is_base_of_v<Component, T>) {
            if (component && typeid(*component) == typeid(T)) return static_cast<T*>(component);
        } else if (T* found = dynamic_cast<T*>(component)) {
            return found;
        }
    }
    return nullptr;
}

/// `visit(T&)` for each on the object and below it. It must not rearrange them; ComponentsBelow allows that.
template <class T, class Visit>
void ForEachComponent(const Object& object, Inactive inactive, Visit visit) {
    if (inactive == Inactive::Skipped && !object.IsActiveInHierarchy()) return;
    for (Component* component : object.Components()) {
        if (T* found = dynamic_cast<T*>(component)) visit(*found);
    }
    for (const Object* child : object.Children()) ForEachComponent<T>(*child, inactive, visit);
}

template <class T>
std::vector<T*> ComponentsBelow(const Object& object, Inactive inactive = Inactive::Skipped) {
    std::vector<T*> all;
    ForEachComponent<T>(object, inactive, [&](T& each) { all.push_back(&each); });
    return all;
}

/// The first on the object or below it.
template <class T>
T* FindComponentBelow(const Object& object, Inactive inactive = Inactive::Skipped) {
    if (inactive == Inactive::Skipped && !object.IsActiveInHierarchy()) return nullptr;
    if (T* own = FindComponent<T>(object)) return own;
    for (const Object* child : object.Children()) {
        if (T* found = FindComponentBelow<T>(*child, inactive)) return found;
    }
    return nullptr;
}

/// The nearest on the object or above it.
template <class T>
T* FindComponentAbove(const Object& object) {
    for (const Object* each = &object; each; each = each->Parent()) {
        if (T* found = FindComponent<T>(*each)) return found;
    }
    return nullptr;
}

/// The roots of all scenes in the order of their loads, the permanent ones last.
std::vector<Object*> AllRoots(const World& world);

/// The first anywhere in the world.
template <class T>
T* FindComponentAnywhere(const World& world, Inactive inactive = Inactive::Skipped) {
    for (const Object* root : AllRoots(world)) {
        if (T* found = FindComponentBelow<T>(*root, inactive)) return found;
    }
    return nullptr;
}

}  // namespace engine
