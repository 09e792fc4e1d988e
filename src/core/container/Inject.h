#pragma once

#include <typeinfo>
#include <vector>

#include "core/Names.h"
#include "core/container/Neighbour.h"
#include "engine/data/Describe.h"

namespace Vontra::Bindora::Core {

/// What an injected member waits for.
struct Injection {
    enum Amount { One, All, OfMission };
    const std::type_info* type;
    Amount amount;
};

template <class T, Injection::Amount amount>
inline constexpr Injection injection{&typeid(T), amount};

[[noreturn]] void ThrowNoSuchBean(const std::type_info& type);
/// For a neighbour that is not there (in a test), or not any more.
[[noreturn]] void ThrowUnusable(const Neighbour& neighbour, const std::type_info& type);

struct Contexts;
/// Null without contexts, without a mission, or before all of its managers have started.
void* FindInMission(const Contexts* contexts, const std::type_info& type);

template <class T>
T& Use(const Neighbour& neighbour) {
    if (!neighbour || neighbour.IsFreed()) [[unlikely]]
        ThrowUnusable(neighbour, typeid(T));
    return *static_cast<T*>(neighbour.object);
}

/// What all injected members are to the container that fills them.
template <class Content>
struct Injected {
    explicit Injected(const Injection& what) {
        if (Notes::current) [[unlikely]]
            Notes::current->AddMark(this, &what);
    }
    Content content{};
};

/// A neighbour of a bean: the first one of that type, from the own context, the global one or the engine. It is there
/// from PostResolved() on and lives as long as its context. Parts that a bean holds as members can have neighbours too.
template <class T>
class Inject : Injected<Neighbour> {
public:
    Inject() : Injected(injection<T, Injection::One>) {}

    T* operator->() const { return &Use<T>(content); }
    T& operator*() const { return Use<T>(content); }
};

/// All neighbours of a type, possibly none: first those of the own context, in the order of their registration.
template <class T>
class InjectAll : Injected<std::vector<Neighbour>> {
public:
    InjectAll() : Injected(injection<T, Injection::All>) {}

    int Count() const { return static_cast<int>(content.size()); }
    T& operator[](int index) const { return Use<T>(content[index]); }

    struct Iterator {
        const Neighbour* place;
        T& operator*() const { return Use<T>(*place); }
        Iterator& operator++() {
            ++place;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {content.data()}; }
    Iterator end() const { return {content.data() + content.size()}; }
};

/// A neighbour that comes and goes with the mission, for what lives as long as the game. Null without a mission, and until
/// all managers of the mission have started; always null in what is part of a mission itself.
template <class T>
class InjectMission : Injected<const Contexts*> {
public:
    InjectMission() : Injected(injection<T, Injection::OfMission>) {}

    explicit operator bool() const { return Find(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* const found = Find()) return *found;
        ThrowNoSuchBean(typeid(T));
    }

private:
    T* Find() const { return static_cast<T*>(FindInMission(content, typeid(T))); }
};

}  // namespace Vontra::Bindora::Core

namespace Vontra {
using namespace Bindora::Core;
}
