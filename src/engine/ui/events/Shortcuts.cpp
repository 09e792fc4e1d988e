#include "engine/ui/events/Shortcuts.h"

#include <algorithm>

#include "engine/input/Bindings.h"
#include "engine/input/Input.h"
#include "engine/objects/Time.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/events/Shortcut.h"

namespace engine {

namespace {

bool Contains(const std::vector<Key>& keys, Key key) { return std::find(keys.begin(), keys.end(), key) != keys.end(); }

Vec2 CenterOf(const Shortcut& shortcut) {
    const auto corners = shortcut.GetRect().WorldCorners();
    return shortcut.GetRect().GetCanvas()->WorldToScreen((corners[0] + corners[2]) / 2);
}

}  // namespace

bool Shortcuts::KeyPressed(Key key) {
    for (size_t i = shortcuts.size(); i-- > 0;) {
        Shortcut& shortcut = *shortcuts[i];
        const Binding* const binding = bindings.Find(shortcut.Control());
        const bool presses = binding && Contains(binding->keys, key);
        if (!presses && !(binding && binding->IsMovedBy(key))) continue;
        if (!widgets.IsReachable(shortcut.Owner())) continue;
        if (presses && !shortcut.finger.isDown) Press(shortcut, CenterOf(shortcut));
        if (presses && shortcut.clicksAtOnce) Lift(shortcut, true);
        return true;
    }
    return false;
}

void Shortcuts::KeyReleased(Key key) {
    for (size_t i = shortcuts.size(); i-- > 0;) {
        if (i >= shortcuts.size()) continue;  // a release may hide other widgets
        const Binding* const binding = bindings.Find(shortcuts[i]->Control());
        if (binding && Contains(binding->keys, key) && !binding->IsHeld(input)) Lift(*shortcuts[i], true);
    }
}

void Shortcuts::Frame(float delta) {
    holdMouse = holdStick = false;
    for (size_t i = 0; i < shortcuts.size(); ++i) {
        Shortcut& shortcut = *shortcuts[i];
        const Binding* const binding = bindings.Find(shortcut.Control());
        if (!binding || !binding->keys.empty()) continue;
        const bool isStroked = binding->mouse != 0 || binding->strokeSpeed != Vec2();
        const Vec2 direction = widgets.IsTyping() ? Vec2() : binding->Direction(input);
        const bool isReachable = widgets.IsReachable(shortcut.Owner());
        holdStick |= isReachable && binding->stick == PadStick::Left;
        if (!isReachable || (!isStroked && direction == Vec2())) {
            Lift(shortcut, false);
        } else if (isStroked) {
            holdMouse |= binding->mouse != 0;
            Stroke(shortcut, binding->Stroke(input, delta));
        } else {
            MoveStick(shortcut, direction);
        }
    }
    const auto isHeld = [&](Key key) { return input.IsHeld(key); };
    input.SetMouseCaptured(holdMouse && !std::ranges::any_of(bindings.freeMouse, isHeld));
}

void Shortcuts::Press(Shortcut& shortcut, Vec2 position) {
    Pointer& finger = shortcut.finger;
    finger.id = -1 - shortcut.Owner().Id();  // none of the player's own
    finger.position = finger.pressPosition = position;
    finger.pressTime = shortcut.GetTime().UnscaledNow();
    finger.isDown = true;
    finger.dragging = false;
    finger.hasThreshold = true;
    widgets.GetPointerEvents().PressOn(finger, &shortcut.Owner());
}

void Shortcuts::Lift(Shortcut& shortcut, bool clicks) {
    if (!shortcut.finger.isDown) return;
    shortcut.finger.isDown = false;
    widgets.GetPointerEvents().ReleaseOn(shortcut.finger, clicks ? &shortcut.Owner() : nullptr);
}

void Shortcuts::MoveStick(Shortcut& shortcut, Vec2 direction) {
    const Vec2 position =
        CenterOf(shortcut) + direction * (shortcut.reach * shortcut.GetRect().GetCanvas()->ScaleFactor());
    if (!shortcut.finger.isDown) return Press(shortcut, position);
    if (shortcut.finger.position == position) return;
    shortcut.finger.hasThreshold = false;
    shortcut.finger.position = position;
    widgets.GetPointerEvents().Move(shortcut.finger);
}

void Shortcuts::Stroke(Shortcut& shortcut, Vec2 movement) {
    constexpr double StillTime = 0.3;  // s, after which it makes room for the player's own fingers
    const double now = shortcut.GetTime().UnscaledNow();
    if (movement == Vec2()) {
        if (now - shortcut.lastStroke > StillTime) Lift(shortcut, false);
        return;
    }
    shortcut.lastStroke = now;
    if (!shortcut.finger.isDown) Press(shortcut, CenterOf(shortcut));
    shortcut.finger.hasThreshold = false;
    shortcut.finger.position += movement;
    widgets.GetPointerEvents().Move(shortcut.finger);
}

void Shortcuts::Remove(Shortcut& shortcut) {
    std::erase(shortcuts, &shortcut);
    Lift(shortcut, false);
}

}  // namespace engine
