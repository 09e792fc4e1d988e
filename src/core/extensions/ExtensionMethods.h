#pragma once

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra {

/// Gone at once, or as soon as all contacts of this step were told.
inline void DestroyChildrens(Object& parent) {
    for (Object* const child : std::vector(parent.Children())) child->Destroy();
}

constexpr bool LayerInMask(unsigned mask, int layer) { return mask >> (layer & 31) & 1; }

/// The place that `value` has between the first two, between the other two. What lies outside stays outside.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

}  // namespace Vontra
