#pragma once

#include "engine/base/Tracked.h"
#include "engine/input/Key.h"
#include "engine/math/Vec2.h"

namespace engine {

class Selectable;
class Widgets;

/// The control that a gamepad or the arrow keys have chosen; a ring shows it until the mouse is used.
class Focus {
public:
    explicit Focus(Widgets& widgets) : widgets(widgets) {}

    Selectable* Get() const { return focused.Get(); }
    void Set(Selectable* control);
    /// For keys that work no widget of their own.
    void KeyPressed(Key key);

private:
    void Move(Vec2 direction);
    Selectable* FindNext(Vec2 direction) const;

    Widgets& widgets;
    Ref<Selectable> focused;
};

}  // namespace engine
