#pragma once

#include <vector>

#include "engine/input/Key.h"
#include "engine/math/Vec2.h"

namespace engine {

class Input;
class Shortcut;
class Widgets;
struct Binding;
struct Bindings;

/// Moves the fingers with which keys, mouse and gamepads work widgets. They reach what a real finger could: no widget
/// behind something that fills the screen.
class Shortcuts {
public:
    Shortcuts(Widgets& widgets, Input& input, const Bindings& bindings)
        : widgets(widgets), input(input), bindings(bindings) {}

    void Add(Shortcut& shortcut) { shortcuts.push_back(&shortcut); }
    void Remove(Shortcut& shortcut);

    /// Of several widgets with the same key, the one that was shown last gets it. Whether there was one; also if the
    /// key is one of those that move it.
    bool KeyPressed(Key key);
    void KeyReleased(Key key);
    /// Sticks and strokes; `delta` in seconds.
    void Frame(float delta);
    /// The mouse strokes one of them, so the player looks about in the world.
    bool HoldMouse() const { return holdMouse; }
    /// A gamepad's left stick moves one of them.
    bool HoldStick() const { return holdStick; }

private:
    void Press(Shortcut& shortcut, Vec2 position);
    void Lift(Shortcut& shortcut, bool clicks);
    void MoveStick(Shortcut& shortcut, Vec2 direction);
    void Stroke(Shortcut& shortcut, Vec2 movement);

    Widgets& widgets;
    Input& input;
    const Bindings& bindings;
    std::vector<Shortcut*> shortcuts;
    bool holdMouse = false, holdStick = false;
};

}  // namespace engine
