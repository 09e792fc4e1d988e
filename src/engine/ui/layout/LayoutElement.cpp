/*
 * Replaces a widget's measured needs with the positive values set here.
 */
#include "engine/ui/layout/LayoutElement.h"

#include "engine/math/Scalar.h"

namespace engine {

void LayoutElement::Adjust(Axis axis, Extent& extent) const {
    if (Along(axis, smallest) > 0) extent.smallest = Along(axis, smallest);
    if (Along(axis, preferred) > 0) extent.preferred = Along(axis, preferred);
    if (Along(axis, flexible) > 0) extent.flexible = Along(axis, flexible);
    // The cap comes first and the minimum wins: preferred 300, longest 200 and smallest 250 give
    // 250.
    if (Along(axis, longest) > 0) extent.preferred = Min(extent.preferred, Along(axis, longest));
    extent.preferred = Max(extent.preferred, extent.smallest);
}

void LayoutElement::SetPreferred(Vec2 value) {
    preferred = value;
    LayoutChanged();
}

}  // namespace engine
