#pragma once

#include "core/runtimeid/RuntimeID.h"
#include "engine/objects/Search.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::UniversalDialing {

/// Of the thing that a part belongs to: its root knows it. -1: it has none.
inline int EntityIdOf(Object& part) {
    const IWithID* const entity = FindComponent<IWithID>(part.Root());
    return entity ? entity->ID() : -1;
}
inline int EntityIdOf(const Collider& collider) { return EntityIdOf(collider.Owner()); }

}  // namespace Vontra::Zan::Mission::UniversalDialing

namespace Vontra {
using Zan::Mission::UniversalDialing::EntityIdOf;
}
