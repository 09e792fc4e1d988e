#pragma once

#include "core/Names.h"
#include "engine/objects/Object.h"

namespace Vontra {

/// Gone at once for whoever looks at the children.
inline void DestroyChildrens(Object& parent) {
    while (!parent.Children().empty()) parent.Children().front()->Destroy();
}

constexpr bool LayerInMask(unsigned mask, int layer) { return mask >> (layer & 31) & 1; }

/// The place that `value` has between the first two, between the other two. What lies outside stays outside.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

}  // namespace Vontra
