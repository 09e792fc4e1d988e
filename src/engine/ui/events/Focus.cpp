#include "engine/ui/events/Focus.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/input/Input.h"
#include "engine/input/Pointer.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

namespace {

/// On the screen, in pixels.
Rect PlaceOf(const Selectable& control) {
    const auto corners = control.GetRect().WorldCorners();
    const Canvas& canvas = *control.GetRect().GetCanvas();
    const Vec2 low = canvas.WorldToScreen(corners[0]), high = canvas.WorldToScreen(corners[2]);
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

ScrollRect* ListOf(const Selectable& control) { return FindComponentAbove<ScrollRect>(control.Owner()); }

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

/// Whether it presses what has the focus.
bool Clicks(Key key) { return key == Key::PadA || key == Key::Enter || key == Key::KeypadEnter; }

/// How far it is from one place to another in that direction, or a negative number if it lies elsewhere. What lies
/// straight ahead comes before what lies aside. Things of a list are taken row by row, whatever the rows hold.
float Distance(const Rect& from, const Rect& to, Vec2 direction, bool byRows) {
    const Vec2 way = to.Center() - from.Center();
    const auto size = [&](const Rect& rect) {
        return std::fabs(direction.x) * rect.width + std::fabs(direction.y) * rect.height;
    };
    const auto width = [&](const Rect& rect) { return rect.width + rect.height - size(rect); };
    const float along = Dot(way, direction), across = std::fabs(way.x * direction.y - way.y * direction.x);
    if (along < size(to) / 2) return -1;  // beside it
    if (byRows) return 100 * std::round(along) + across;
    const float gap = Max(0, along - (size(from) + size(to)) / 2);
    const float aside = across - (width(from) + width(to)) / 2;
    constexpr float AnyScreen = 1e5f;  // px
    return gap + 0.1f * across + (aside < 0 ? 0 : AnyScreen + 2 * aside);
}

}  // namespace

void Focus::Set(Selectable* control) {
    if (focused.Get() == control) return;
    focused = control;
    widgets.Changed();
}

/// He didn't choose it, and may not have seen it yet.
void Focus::Give(Selectable* control) {
    const double now = widgets.GetTime().UnscaledNow();
    if (focused.Get() != control && now - answeredAt < Haste) givenAt = now;
    held = Key::None;
    Set(control);
}

void Focus::Choose(Selectable* control) {
    givenAt = -PointerEvents::Surprise;
    Set(control);
}

void Focus::Show(bool value) {
    if (std::exchange(isShown, value) != value) widgets.Changed();
}

bool Focus::IsUsable(const Selectable* control) const {
    return control && control->IsRunning() && widgets.IsReachable(control->Owner());
}

/// All that can have it, in the order in which they are painted.
std::vector<Selectable*> Focus::Controls() const {
    std::vector<Selectable*> controls;
    widgets.FindReachable([&](const Object& object) {
        Selectable* const control = FindComponent<Selectable>(object);
        const bool isUsable = control && control->IsRunning() && control->TakesInput();
        if (isUsable && control->TakesKeys()) controls.push_back(control);
        return false;
    });
    std::reverse(controls.begin(), controls.end());
    return controls;
}

void Focus::Frame() {
    FollowStick();
    MoveOn();
    if (widgets.GetShortcuts().HoldMouse()) {
        openers.clear();
        return Set(nullptr);
    }
    if (std::exchange(changes, widgets.Changes()) == widgets.Changes()) return;
    if (HasScreenReturned() || !IsUsable(focused.Get())) Begin();
}

/// Also for who was on a toolbar, which both screens have, when he left.
bool Focus::HasScreenReturned() {
    bool hasReturned = false;
    for (Opener& opener : openers) {
        const bool isCovered = !IsUsable(opener.control.Get());
        hasReturned |= std::exchange(opener.isCovered, isCovered) && !isCovered;
    }
    return hasReturned;
}

/// Another screen has come: back to where the player was on it, or to its first control.
void Focus::Begin() {
    for (size_t i = openers.size(); i-- > 0;) {
        if (!IsUsable(openers[i].control.Get())) continue;
        Give(openers[i].control.Get());
        openers.resize(i);
        return;
    }
    const std::vector<Selectable*> controls = Controls();
    BeginWith(controls.empty() ? nullptr : controls.front());
}

void Focus::BeginWith(Selectable* control) {
    std::erase_if(openers, [](const Opener& opener) { return !opener.control; });
    HasScreenReturned();  // whoever has returned by now gives way to this control
    if (focused) openers.push_back({focused});
    Give(control);
}

void Focus::Pressed(const Object* hit) {
    Show(false);
    Selectable* const control = hit ? FindComponentAbove<Selectable>(*hit) : nullptr;
    if (control && control->TakesKeys()) Choose(control);
}

void Focus::TurnTo(Selectable& control) {
    Show(true);
    Choose(&control);
}

bool Focus::IsForRing(Key key) const {
    return Clicks(key) && isShown && !widgets.GetShortcuts().HoldMouse() && IsUsable(focused.Get()) &&
           focused->IsClicked();
}

bool Focus::IsSurprised(Key key) {
    if (!Clicks(key) && key != Key::Space) return false;
    answeredAt = widgets.GetTime().UnscaledNow();
    return answeredAt - givenAt < PointerEvents::Surprise;
}

void Focus::KeyPressed(Key key) {
    const Vec2 direction = DirectionOf(key);
    const bool clicks = Clicks(key);
    if ((!clicks && key != Key::Tab && direction == Vec2()) || widgets.GetShortcuts().HoldMouse()) return;
    const bool wasShown = isShown;
    Show(true);
    if (direction != Vec2()) {
        held = key;
        movesOnAt = widgets.GetTime().UnscaledNow() + HoldTime;
    }
    if (!IsUsable(focused.Get())) return Begin();
    if (!wasShown) return;  // he can't know yet what he would leave or work
    if (clicks) return focused->IsClicked() ? Click() : void();
    if (direction != Vec2()) return Move(direction);
    const Input& input = widgets.GetInput();
    Go(FindFollowing(input.IsHeld(Key::LeftShift) || input.IsHeld(Key::RightShift)));
}

void Focus::Click() {
    Pointer finger;
    finger.id = -1 - focused->Owner().Id();
    finger.position = finger.pressPosition = PlaceOf(*focused).Center();
    widgets.GetPointerEvents().Click(finger, focused->Owner());
}

void Focus::Go(Selectable* control) {
    if (!control) return;
    Choose(control);
    if (ScrollRect* const list = ListOf(*control)) list->Show(control->GetRect());
}

void Focus::Move(Vec2 direction) {
    if (!focused->Step(direction)) Go(FindNext(direction));
}

/// Who still holds it when a screen comes has meant something else.
void Focus::FollowStick() {
    const Key side = TiltedSide();
    const bool isNew = std::exchange(tilted, side) != side && side != Key::None;
    if (isNew && !widgets.GetShortcuts().HoldStick() && !widgets.IsTyping()) KeyPressed(side);
}
Key Focus::TiltedSide() const {
    constexpr float Begins = 0.6f, Ends = 0.4f;
    const Vec2 stick = widgets.GetInput().Stick(PadStick::Left);
    if (Dot(stick, DirectionOf(tilted)) > Ends) return tilted;
    if (stick.Length() < Begins) return Key::None;
    if (std::fabs(stick.x) > std::fabs(stick.y)) return stick.x > 0 ? Key::PadRight : Key::PadLeft;
    return stick.y > 0 ? Key::PadUp : Key::PadDown;
}

/// Not out of a list: where he goes from its end he has to say.
void Focus::MoveOn() {
    if (held != tilted && !widgets.GetInput().IsHeld(held)) held = Key::None;
    const double now = widgets.GetTime().UnscaledNow();
    if (held == Key::None || now < movesOnAt || !IsUsable(focused.Get())) return;
    movesOnAt = now + StepTime;
    if (focused->Step(DirectionOf(held))) return;
    Selectable* const next = FindNext(DirectionOf(held));
    if (next && ListOf(*next) == ListOf(*focused)) Go(next);
}

/// Goes through a list before it leaves it, and into a list by its nearest row.
Selectable* Focus::FindNext(Vec2 direction) const {
    const ScrollRect* const list = ListOf(*focused);
    Selectable* const inList = list ? FindNearest(direction, list) : nullptr;
    if (inList) return inList;
    Selectable* const next = FindNearest(direction, nullptr);
    const ScrollRect* const entered = next ? ListOf(*next) : nullptr;
    return entered ? FindNearest(direction, entered) : next;
}

Selectable* Focus::FindNearest(Vec2 direction, const ScrollRect* list) const {
    const Rect from = PlaceOf(*focused);
    Selectable* nearest = nullptr;
    float least = 1e9f;
    for (Selectable* control : Controls()) {
        if (control == focused.Get() || (list && ListOf(*control) != list)) continue;
        const float distance = Distance(from, PlaceOf(*control), direction, list && direction.y != 0);
        if (distance < 0 || distance >= least) continue;
        least = distance;
        nearest = control;
    }
    return nearest;
}

/// After the last comes the first.
Selectable* Focus::FindFollowing(bool backwards) const {
    const std::vector<Selectable*> controls = Controls();
    if (controls.empty()) return nullptr;
    const size_t count = controls.size();
    const auto found = std::find(controls.begin(), controls.end(), focused.Get());
    if (found == controls.end()) return controls.front();
    return controls[(static_cast<size_t>(found - controls.begin()) + (backwards ? count - 1 : 1)) % count];
}

}  // namespace engine
