#pragma once

#include <string>

#include "engine/input/Key.h"
#include "engine/math/Vec2.h"

namespace engine {

/// One thing that a player did. Windows, scripts and tests all speak through these.
struct InputEvent {
    enum class Kind {
        KeyDown,
        KeyUp,  ///< key; pad when it belongs to one
        FingerDown,
        FingerMove,
        FingerUp,   ///< finger, position
        MouseMove,  ///< position, amount: px
        Wheel,      ///< amount: notches, y away from the player
        Stick,      ///< pad, stick, amount: -1 to 1, y up
        PadLost,    ///< pad
        Text,       ///< text
        FocusLost,  ///< everything is let go
    };

    Kind kind;
    Key key = Key::None;
    int pad = 0;
    int finger = 0;
    PadStick stick = PadStick::None;
    Vec2 position;  ///< px from the screen's lower left corner
    Vec2 amount;
    std::string text;
};

}  // namespace engine
