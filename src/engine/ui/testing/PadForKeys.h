#pragma once

#include <set>
#include <vector>

#include "engine/input/Bindings.h"
#include "engine/input/InputEvent.h"

namespace engine {

/// Plays on a gamepad what a script does by keys and mouse: each key becomes the button that works the same control,
/// W, A, S and D the left stick, and a mouse that turns the view the right one.
class PadForKeys {
public:
    explicit PadForKeys(Bindings bindings);

    /// `delta`: s that the frame lasts.
    std::vector<InputEvent> Translate(const std::vector<InputEvent>& events, bool isMouseCaptured, float delta);

private:
    Key ButtonFor(Key key) const;
    Vec2 StickFor(Vec2 stroke, float delta) const;

    Bindings bindings;
    Binding move, look;
    std::set<Key> held;  // of those that move the left stick
};

}  // namespace engine
