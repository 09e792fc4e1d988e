#pragma once

#include <list>

#include "engine/base/Tracked.h"
#include "engine/math/Vec2.h"

namespace engine {

class Object;
class Widgets;
struct Pointer;

/// Turns what pointers do into events of the objects that they hit.
class PointerEvents {
public:
    static constexpr float dragThreshold = 10;  ///< px

    explicit PointerEvents(const Widgets& widgets) : widgets(widgets) {}

    void Press(Pointer& pointer);
    /// As if the pointer hit that object, whatever lies over it.
    void PressOn(Pointer& pointer, Object* hit);
    void Move(Pointer& pointer);
    void Release(Pointer& pointer);
    void ReleaseOn(Pointer& pointer, Object* hit);
    /// Both at once.
    void Click(Pointer& pointer, Object& hit);
    void Scroll(Vec2 position, float notches);
    /// The mouse is over that object now.
    void Hover(Object* hit);

    /// Ends presses and drags of objects that are no longer shown.
    void LoseHidden();

private:
    /// What a pointer that is down has to do with.
    struct Touch {
        Pointer* pointer;
        Ref<Object> pressed, clicked, dragged;
    };

    void BeginDrag(Touch& touch);

    const Widgets& widgets;
    std::list<Touch> touches;  // a list: handlers may cause further presses
    Ref<Object> hovered;
};

}  // namespace engine
