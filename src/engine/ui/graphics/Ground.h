#pragma once

#include "engine/math/Color.h"

namespace engine {

/// What texts and icons take their colours from: the panel that they lie on.
struct Ground {
    Color content, second;
    bool hasHues = true;  ///< icons may have colours of their own
    bool operator==(const Ground&) const = default;
};

}  // namespace engine
