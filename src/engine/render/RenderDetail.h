#pragma once

#include "engine/math/Vec2.h"

namespace engine {

/// What may be saved on when a picture has to be drawn faster.
struct RenderDetail {
    Vec2 resolution{1, 1};  ///< of the world's picture, in shares of the window's
    bool sunShadows = true;
    bool smoothEdges = true;
};

}  // namespace engine
