/*
 * Keeps one focused control, moves the focus with direction keys and clicks the control with PadA
 * or Enter. Move first offers the direction to the focused control through Step, then asks
 * FindNext for a neighbour; Set swaps the focus and tells both controls. A control that has
 * stopped running or can't be reached counts as no focus, so the next direction key starts from
 * the upper left of the screen.
 */
#include "engine/ui/Focus.h"

#include <cmath>

#include "engine/input/Pointer.h"
#include "engine/objects/Search.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Widgets.h"

namespace engine {

namespace {

Vec2 CenterOf(const Selectable& control) {
    // Corners 0 and 2 lie opposite each other, so their mean is the centre. The control must be on
    // a canvas, since the result of GetCanvas is used unchecked.
    const auto corners = control.GetRect().WorldCorners();
    return control.GetRect().GetCanvas()->WorldToScreen((corners[0] + corners[2]) / 2);
}

Vec2 DirectionOf(Key key) {
    switch (key) {
        case Key::PadUp:
        case Key::Up:
            return {0, 1};
        case Key::PadDown:
        case Key::Down:
            return {0, -1};
        case Key::PadLeft:
        case Key::Left:
            return {-1, 0};
        case Key::PadRight:
        case Key::Right:
            return {1, 0};
        default:
            return {};
    }
}

}  // namespace

void Focus::Set(Selectable* control) {
    // The new control is stored before either one is told, so Get already returns it inside
    // SetFocused.
    const Ref<Selectable> before = std::exchange(focused, Ref<Selectable>(control));
    if (before == focused) return;
    if (before) before->SetFocused(false);
    if (control) control->SetFocused(true);
}

void Focus::KeyPressed(Key key) {
    const Vec2 direction = DirectionOf(key);
    if (direction != Vec2()) return Move(direction);
    if (key != Key::PadA && key != Key::Enter) return;
    if (!focused || !focused->IsRunning() || !widgets.IsReachable(focused->Owner())) return;
    Pointer finger;
    // Id 0 gives -1 and id 5 gives -6, so ids from 0 up become distinct negative ones.
    finger.id = -1 - focused->Owner().Id();
    finger.position = finger.pressPosition = CenterOf(*focused);
    widgets.GetPointerEvents().Click(finger, focused->Owner());
}

void Focus::Move(Vec2 direction) {
    const bool isKept = focused && focused->IsRunning() && widgets.IsReachable(focused->Owner());
    if (isKept && focused->Step(direction)) return;
    // If the focus isn't kept, focused may be null; the zero direction keeps FindNext from reading
    // its centre.
    Selectable* const next = FindNext(isKept ? direction : Vec2());
    if (!next) return;
    Set(next);
    if (ScrollRect* const list = FindComponentAbove<ScrollRect>(next->Owner())) list->Show(next->GetRect());
}

/// The nearest in that direction; without one, the first from the upper left.
Selectable* Focus::FindNext(Vec2 direction) const {
    const Vec2 from = direction == Vec2() ? Vec2(0, widgets.ScreenSize().y) : CenterOf(*focused);
    Selectable* nearest = nullptr;
    float least = 1e9f;
    widgets.FindReachable([&](const Object& object) {
        Selectable* const control = FindComponent<Selectable>(object);
        if (!control || control == focused.Get() || !control->IsRunning() || !control->TakesInput()) return false;
        const Vec2 way = CenterOf(*control) - from;
        const float along = Dot(way, direction), across = std::fabs(way.x * direction.y - way.y * direction.x);
        if (direction != Vec2() && along <= 0) return false;
        // Going sideways costs double. To the right, a control at (30, 10) scores 30 + 2 * 10 = 50
        // and loses to one at (45, 0) with 45.
        const float distance = direction == Vec2() ? way.Length() : along + 2 * across;
        if (distance < least) {
            least = distance;
            nearest = control;
        }
        return false;
    });
    return nearest;
}

}  // namespace engine
