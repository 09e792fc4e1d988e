#pragma once

#include "engine/base/Tracked.h"

namespace engine {
class Component;
}

namespace Vontra::Bindora::Core {

/// A bean, and where it lies as the type that it is asked for. What is no component (a part of the engine, a test
/// double) has no `bean`.
struct Neighbour {
    void* object = nullptr;
    Ref<engine::Component> bean;

    explicit operator bool() const { return object; }
    /// A destroyed bean can be used until its memory goes, so that others can take leave of it.
    bool IsFreed() const { return !bean.Is(nullptr) && !bean.GetUntilFreed(); }
};

}  // namespace Vontra::Bindora::Core
