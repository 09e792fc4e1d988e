#pragma once

#include "engine/base/Tracked.h"
#include "engine/math/Vec2.h"

namespace engine {

class Camera;

/// A finger, or the mouse with its left button. From "down" to "up" it is one record that moves with the finger, so
/// whoever got the "down" can keep it and read it each frame.
struct Pointer {
    static constexpr int Mouse = -1;  ///< fingers count from 0

    int id = Mouse;
    Vec2 position;            ///< px from the screen's lower left corner
    Vec2 pressPosition;       ///< px
    double pressTime = 0;     ///< s, unscaled
    Ref<Camera> pressCamera;  ///< before which the canvas that was pressed lies; null for those right on the screen
    bool isDown = false;
    bool dragging = false;     ///< stays on during the "up" and the click that end a drag
    bool hasThreshold = true;  ///< whether small movements are no drag yet; may be switched off before a drag
};

}  // namespace engine
