#pragma once

#include "engine/data/Describe.h"
#include "engine/input/Key.h"
#include "engine/math/Vec2.h"

namespace engine {

class Files;
class Input;

/// What works one of the game's controls: something that is pressed, a stick, or a surface that is stroked.
struct Binding {
    std::string FIELD(name);
    std::vector<Key> FIELD(keys);  ///< press it
    std::vector<Key> FIELD(up);    ///< these four move it like a stick
    std::vector<Key> FIELD(down);
    std::vector<Key> FIELD(left);
    std::vector<Key> FIELD(right);
    PadStick FIELD(stick, PadStick::None);
    float FIELD(mouse, 0, "px per px of the mouse");  ///< strokes it; the mouse is captured for that
    /// Aside and up, with the stick held all the way; half the way makes a quarter of it. 0: it is moved, not stroked.
    Vec2 FIELD(strokeSpeed, {}, "px/s");

    /// The first that presses it, on the keyboard and mouse or on a gamepad.
    Key KeyFor(bool isPad) const;
    bool IsHeld(const Input& input) const;
    /// Where the four keys and the stick point together; no longer than 1.
    Vec2 Direction(const Input& input) const;
    /// px that it is stroked by in a frame of `delta` seconds.
    Vec2 Stroke(const Input& input, float delta) const;
    bool IsMovedBy(Key key) const;
};

/// Read from controls.json5, which players may change.
struct Bindings {
    std::vector<Binding> FIELD(controls);
    std::vector<Key> FIELD(freeMouse);  ///< held: a captured mouse points again, and strokes nothing

    /// Throws a DataError with all mistakes.
    static Bindings Read(const Files& files);
    const Binding* Find(std::string_view name) const;
    /// Throws a std::logic_error where there is no such control.
    const Binding& Get(std::string_view name) const;
};

}  // namespace engine
