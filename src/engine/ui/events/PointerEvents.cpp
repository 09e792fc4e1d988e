#include "engine/ui/events/PointerEvents.h"

#include <algorithm>
#include <utility>

#include "engine/input/Pointer.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/render/camera/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/events/PointerHandlers.h"

namespace engine {

template <class Handler>
PointerEvents::Handlers PointerEvents::HandlersOn(Object* object) {
    Handlers handlers;
    for (Component* component : object->Components()) {
        if (component && component->IsRunning() && dynamic_cast<Handler*>(component)) {
            handlers.components.emplace_back(component);
        }
    }
    if (!handlers.components.empty()) handlers.object = object;
    return handlers;
}

template <class Handler>
PointerEvents::Handlers PointerEvents::NearestHandlers(Object* object) {
    for (; object; object = object->Parent()) {
        if (Handlers found = HandlersOn<Handler>(object); found.object) return found;
    }
    return {};
}

template <class Handler, class... Args>
void PointerEvents::Send(Handlers handlers, void (Handler::*function)(Args...), std::type_identity_t<Args>... args) {
    for (const Ref<Component>& component : handlers.components) {
        if (!component) continue;
        auto& handler = dynamic_cast<Handler&>(*component);
        Guard(*component, "pointer event", [&] { (handler.*function)(args...); });
    }
}

void PointerEvents::Press(Pointer& pointer) {
    PressOn(pointer, IsSurprise(pointer.position) ? nullptr : widgets.Hit(pointer.position));
}

Object* PointerEvents::ClickedAt(Vec2 position) const {
    return NearestHandlers<ClickHandler>(widgets.Hit(position)).object.Get();
}

void PointerEvents::WatchClickedPlace() {
    const double now = widgets.GetTime().UnscaledNow();
    if (now - clickedPlace.since >= Surprise) return;
    Object* const there = ClickedAt(clickedPlace.position);
    if (there == clickedPlace.object.Get()) return;
    clickedPlace = {clickedPlace.position, there, now, true};
}

bool PointerEvents::IsSurprise(Vec2 position) {
    WatchClickedPlace();
    return clickedPlace.isTaken && widgets.GetTime().UnscaledNow() - clickedPlace.since < Surprise &&
           Distance(position, clickedPlace.position) < DragThreshold;
}

void PointerEvents::Renew(const Object& clicked) {
    if (clickedPlace.object.Get() != &clicked) return;
    clickedPlace.since = widgets.GetTime().UnscaledNow();
    clickedPlace.isTaken = true;
}

void PointerEvents::PressOn(Pointer& pointer, Object* hit) {
    const Canvas* const canvas = hit ? FindComponentAbove<Canvas>(*hit) : nullptr;
    pointer.pressCamera = canvas ? canvas->GetCamera() : nullptr;
    const Touch& touch =
        touches.emplace_back(Touch{&pointer, NearestHandlers<PressHandler>(hit), NearestHandlers<ClickHandler>(hit),
                                   NearestHandlers<DragHandler>(hit)});
    Send(touch.pressed, &PressHandler::OnPressed, pointer);
    Send(touch.dragged, &DragHandler::OnDragPossible, pointer);
}

void PointerEvents::Move(Pointer& pointer) {
    for (Touch& touch : touches) {
        if (touch.pointer != &pointer || !touch.dragged.object) continue;
        if (!pointer.dragging) {
            const bool isFar = Distance(pointer.position, pointer.pressPosition) >= DragThreshold;
            if (pointer.hasThreshold && !isFar) return;
            BeginDrag(touch);
        }
        return Send(touch.dragged, &DragHandler::OnDrag, pointer);
    }
}

void PointerEvents::BeginDrag(Touch& touch) {
    Pointer& pointer = *touch.pointer;
    pointer.dragging = true;
    Send(touch.dragged, &DragHandler::OnDragBegun, pointer);
    if (touch.clicked.object != touch.dragged.object) touch.clicked = {};
    if (touch.pressed.object == touch.dragged.object) return;
    Send(std::exchange(touch.pressed, {}), &PressHandler::OnReleased, pointer);
}

void PointerEvents::Release(Pointer& pointer) {
    if (!IsSurprise(pointer.position)) {
        clickedPlace = {pointer.position, ClickedAt(pointer.position), widgets.GetTime().UnscaledNow()};
    }
    ReleaseOn(pointer, widgets.Hit(pointer.position));
}

void PointerEvents::ReleaseOn(Pointer& pointer, Object* hit) {
    for (Touch& touch : touches) {
        if (touch.pointer != &pointer) continue;
        touch.pointer = nullptr;
        Send(std::exchange(touch.pressed, {}), &PressHandler::OnReleased, pointer);
        const bool isClick = touch.clicked.object && NearestHandlers<ClickHandler>(hit).object == touch.clicked.object;
        if (isClick) Send(touch.clicked, &ClickHandler::OnClick, pointer);
        if (pointer.dragging) Send(std::exchange(touch.dragged, {}), &DragHandler::OnDragEnded, pointer);
        return;
    }
}

void PointerEvents::Click(Pointer& pointer, Object& hit) {
    PressOn(pointer, &hit);
    ReleaseOn(pointer, &hit);
}

void PointerEvents::Frame() {
    WatchClickedPlace();
    LoseStopped();
    std::erase_if(touches, [](const Touch& touch) { return !touch.pointer; });
}

PointerEvents::Handlers PointerEvents::TakeStopped(Handlers& from) {
    const auto runs = [](const Ref<Component>& each) {
        return each && each->IsRunning() && each->Owner().IsActiveInHierarchy();
    };
    const auto stopped = std::stable_partition(from.components.begin(), from.components.end(), runs);
    Handlers taken{from.object, {stopped, from.components.end()}};
    from.components.erase(stopped, from.components.end());
    if (from.components.empty()) from.object = {};
    return taken;
}

void PointerEvents::LoseStopped() {
    for (Touch& touch : touches) {
        Pointer* const pointer = touch.pointer;
        if (!pointer) continue;
        TakeStopped(touch.clicked);
        Send(TakeStopped(touch.pressed), &PressHandler::OnReleased, *pointer);
        const Handlers dragged = TakeStopped(touch.dragged);
        if (pointer->dragging) Send(dragged, &DragHandler::OnDragEnded, *pointer);
    }
}

void PointerEvents::Scroll(Vec2 position, float notches) {
    Send(NearestHandlers<WheelHandler>(widgets.Hit(position)), &WheelHandler::OnWheel, notches);
}

void PointerEvents::Hover(Object* hit) {
    if (hovered.object.Get() == hit && (hit || hovered.components.empty())) return;
    Handlers now{hit, {}};
    for (Object* each = hit; each; each = each->Parent()) {
        std::ranges::move(HandlersOn<HoverHandler>(each).components, std::back_inserter(now.components));
    }
    const Handlers before = std::exchange(hovered, now);
    const auto tell = [](const Handlers& some, const Handlers& others, bool begins) {
        Handlers concerned = some;
        std::erase_if(concerned.components, [&](const Ref<Component>& each) {
            return std::ranges::find(others.components, each) != others.components.end();
        });
        Send(concerned, &HoverHandler::OnHover, begins);
    };
    tell(before, now, false);
    tell(now, before, true);
}

}  // namespace engine
