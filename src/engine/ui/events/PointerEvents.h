#pragma once

#include <list>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/math/Vec2.h"

namespace engine {

class Component;
class Object;
class Widgets;
struct Pointer;

/// Turns what pointers do into events of the objects that they hit.
class PointerEvents {
public:
    static constexpr float DragThreshold = 10;  ///< px
    static constexpr double Surprise = 0.4;     ///< s, unscaled, until he has seen what takes the place of a button

    explicit PointerEvents(const Widgets& widgets) : widgets(widgets) {}

    /// What has just taken the place of something that was clicked hears nothing of it.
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

    /// What a click does there has changed, so it counts as another object that has taken its place.
    void Renew(const Object& clicked);

    /// Once a frame.
    void Frame();
    /// Ends presses and drags of what is hidden or switched off by now.
    void LoseStopped();

private:
    /// The components on an object that an event is for.
    struct Handlers {
        Ref<Object> object;
        std::vector<Ref<Component>> components;
    };
    /// What a pointer that is down has to do with.
    struct Touch {
        Pointer* pointer;  ///< null: it is over
        Handlers pressed, clicked, dragged;
    };

    /// Where a pointer was released last, and what a click reaches there.
    struct ClickedPlace {
        Vec2 position;  ///< px
        Ref<Object> object;
        double since = -Surprise;  ///< s, unscaled; when it was released or, later, when that object came
        bool isTaken = false;      ///< something else was clicked there
    };

    template <class Handler>
    static Handlers HandlersOn(Object* object);
    template <class Handler>
    static Handlers NearestHandlers(Object* object);
    template <class Handler, class... Args>
    static void Send(Handlers handlers, void (Handler::*function)(Args...), std::type_identity_t<Args>... args);
    static Handlers TakeStopped(Handlers& from);

    Object* ClickedAt(Vec2 position) const;
    void WatchClickedPlace();
    bool IsSurprise(Vec2 position);
    void BeginDrag(Touch& touch);

    const Widgets& widgets;
    std::list<Touch> touches;  // a list: handlers may cause further presses
    ClickedPlace clickedPlace;
    Handlers hovered;  ///< on the object that the mouse is over, and above it
};

}  // namespace engine
