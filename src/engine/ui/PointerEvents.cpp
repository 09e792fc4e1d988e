/*
 * Follows each pointer that is down from press to release and sends the events to the nearest
 * objects that handle them. PressOn records a Touch with separate targets for press, click and
 * drag; Move may turn it into a drag through BeginDrag, and ReleaseOn ends and erases it.
 * LoseHidden ends early what hidden objects take part in. Wheel and hover events need no Touch.
 * Send guards each handler call.
 */
#include "engine/ui/PointerEvents.h"

#include <utility>
#include <vector>

#include "engine/input/Pointer.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Search.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/Widgets.h"

namespace engine {

namespace {

template <class Handler>
bool Handles(const Object& object) {
    for (Component* component : object.Components()) {
        if (component && component->IsRunning() && dynamic_cast<Handler*>(component)) return true;
    }
    return false;
}

template <class Handler>
Object* Nearest(Object* object) {
    while (object && !Handles<Handler>(*object)) object = object->Parent();
    return object;
}

/// Also to what has just been hidden: an end is news to it.
template <class Handler, class... Args>
void Send(const Ref<Object>& object, void (Handler::*function)(Args...), std::type_identity_t<Args>... args) {
    if (!object.GetUntilFreed()) return;
    // A copy, since a handler may add or remove components during the loop.
    const std::vector<Component*> components = object.GetUntilFreed()->Components();
    for (Component* component : components) {
        auto* const handler = dynamic_cast<Handler*>(component);
        if (handler && !component->IsDestroyed())
            Guard(*component, "pointer event", [&] { (handler->*function)(args...); });
    }
}

}  // namespace

void PointerEvents::Press(Pointer& pointer) { PressOn(pointer, widgets.Hit(pointer.position)); }

void PointerEvents::PressOn(Pointer& pointer, Object* hit) {
    const Canvas* const canvas = hit ? FindComponentAbove<Canvas>(*hit) : nullptr;
    pointer.pressCamera = canvas ? canvas->GetCamera() : nullptr;
    Touch& touch = touches.emplace_back(Touch{&pointer});
    // All three targets are found before the first event goes out, so a handler that rearranges
    // objects doesn't affect the search.
    touch.pressed = Nearest<PressHandler>(hit);
    touch.clicked = Nearest<ClickHandler>(hit);
    touch.dragged = Nearest<DragHandler>(hit);
    Send(touch.pressed, &PressHandler::OnPressed, pointer);
    Send(touch.dragged, &DragHandler::OnDragPossible, pointer);
}

void PointerEvents::Move(Pointer& pointer) {
    for (Touch& touch : touches) {
        if (touch.pointer != &pointer || !touch.dragged) continue;
        if (!pointer.dragging) {
            // From (100, 100) to (106, 108) the distance is exactly 10, which already starts a
            // drag.
            const bool isFar = Distance(pointer.position, pointer.pressPosition) >= dragThreshold;
            if (pointer.hasThreshold && !isFar) return;
            BeginDrag(touch);
        }
        // The move that starts a drag also counts as its first step, so OnDrag follows OnDragBegun
        // at once.
        return Send(touch.dragged, &DragHandler::OnDrag, pointer);
    }
}

void PointerEvents::BeginDrag(Touch& touch) {
    touch.pointer->dragging = true;
    Send(touch.dragged, &DragHandler::OnDragBegun, *touch.pointer);
    // Dragging a list by a button in it must not click the button. If one object handles both, the
    // click stays possible.
    if (touch.clicked != touch.dragged) touch.clicked = {};
    if (touch.pressed == touch.dragged) return;
    // Emptied before sending, so that the later release doesn't report it a second time.
    Send(std::exchange(touch.pressed, {}), &PressHandler::OnReleased, *touch.pointer);
}

void PointerEvents::Release(Pointer& pointer) { ReleaseOn(pointer, widgets.Hit(pointer.position)); }

void PointerEvents::ReleaseOn(Pointer& pointer, Object* hit) {
    for (auto touch = touches.begin(); touch != touches.end(); ++touch) {
        if (touch->pointer != &pointer) continue;
        Send(std::exchange(touch->pressed, {}), &PressHandler::OnReleased, pointer);
        // Letting go beside the pressed button is no click; letting go over a child of it is,
        // unless that child handles clicks itself.
        const bool isClick = touch->clicked && Nearest<ClickHandler>(hit) == touch->clicked.Get();
        if (isClick) Send(touch->clicked, &ClickHandler::OnClick, pointer);
        if (pointer.dragging) Send(touch->dragged, &DragHandler::OnDragEnded, pointer);
        // Handlers may have added touches meanwhile, but in a list this iterator stays valid.
        touches.erase(touch);
        return;
    }
}

void PointerEvents::Click(Pointer& pointer, Object& hit) {
    PressOn(pointer, &hit);
    ReleaseOn(pointer, &hit);
}

void PointerEvents::LoseHidden() {
    const auto isHidden = [](const Ref<Object>& object) {
        return object.GetUntilFreed() && !object.GetUntilFreed()->IsActiveInHierarchy();
    };
    for (Touch& touch : touches) {
        // A lost click needs no event, whereas a press or a begun drag is owed its end.
        if (isHidden(touch.clicked)) touch.clicked = {};
        if (isHidden(touch.pressed)) Send(std::exchange(touch.pressed, {}), &PressHandler::OnReleased, *touch.pointer);
        if (!isHidden(touch.dragged)) continue;
        const Ref<Object> dragged = std::exchange(touch.dragged, {});
        if (touch.pointer->dragging) Send(dragged, &DragHandler::OnDragEnded, *touch.pointer);
    }
}

void PointerEvents::Scroll(Vec2 position, float notches) {
    // With nothing under the pointer the target is null and Send returns at once.
    Send(Ref<Object>(Nearest<WheelHandler>(widgets.Hit(position))), &WheelHandler::OnWheel, notches);
}

void PointerEvents::Hover(Object* hit) {
    if (hovered.Get() == hit) return;
    const Ref<Object> before = std::exchange(hovered, Ref<Object>(hit));
    // Moving from one child to its sibling tells the first that it is left and the second that it
    // is entered; their parent hears nothing, as the pointer is still within it.
    for (Object* each = before.Get(); each; each = each->Parent()) {
        if (!hit || !hit->IsUnder(*each)) Send(Ref<Object>(each), &HoverHandler::OnHover, false);
    }
    for (Object* each = hit; each; each = each->Parent()) {
        if (!before || !before->IsUnder(*each)) Send(Ref<Object>(each), &HoverHandler::OnHover, true);
    }
}

}  // namespace engine
