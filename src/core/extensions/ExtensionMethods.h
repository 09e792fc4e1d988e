#pragma once

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra {

/// Gone at once, or as soon as all contacts of this step were told.
inline void DestroyChildrens(Object& parent) {
    for (Object* const child : std::vector(parent.Children())) child->Destroy();
}

}  // namespace Vontra
