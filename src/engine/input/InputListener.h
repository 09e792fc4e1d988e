#pragma once

#include <string>

#include "engine/input/Key.h"
#include "engine/math/Vec2.h"

namespace engine {

struct Pointer;

/// Gets each event in the order in which it happened, also those that came within one frame.
class InputListener {
public:
    virtual ~InputListener() = default;

    virtual void Pressed(Pointer& pointer) = 0;
    virtual void Moved(Pointer& pointer) = 0;
    virtual void Released(Pointer& pointer) = 0;
    virtual void Scrolled(Vec2 notches) = 0;
    virtual void KeyPressed(Key key) = 0;
    virtual void KeyRepeated(Key key) = 0;  ///< while it is held, as the keyboard is set up
    virtual void KeyReleased(Key key) = 0;
    virtual void Typed(const std::string& text) = 0;
};

}  // namespace engine
