#pragma once

#include <string>
#include <typeinfo>

#include "core/container/MultiMap.h"

namespace engine {
class Component;
}

namespace Vontra::Bindora::Core {

/// A bean, and where it lies as the type that it is registered under.
struct BeanEntry {
    void* object;
    engine::Component* bean;

    bool operator==(const BeanEntry&) const = default;
};

/// Beans by each class and interface that they have, in the order of their registration.
using BeanTable = MultiMap<const std::type_info*, BeanEntry>;

void Register(engine::Component& bean, BeanTable& table);

/// "Police (Vontra.Zan.Mission.Police.PoliceManager)": for messages.
std::string ToText(const engine::Component& bean);

}  // namespace Vontra::Bindora::Core
