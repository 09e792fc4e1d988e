/*
 * Rewrites one frame's events at a time. Keys that have a button are renamed, movement keys
 * without one are gathered in held, and captured mouse moves are summed up; the rest passes
 * through. At the end both sticks are set from what was gathered, in each frame, so a stick
 * returns to the middle once its keys are up or the mouse rests. held lasts from frame to frame,
 * so one object has to see all events in order.
 */
#include "engine/ui/testing/PadForKeys.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Input.h"

namespace engine {

// move and look are read from the member, not from the moved parameter, so bindings has to be
// declared before them.
PadForKeys::PadForKeys(Bindings all)
    : bindings(std::move(all)), move(bindings.Get("Move")), look(bindings.Get("Look")) {}

std::vector<InputEvent> PadForKeys::Translate(const std::vector<InputEvent>& events, bool isMouseCaptured,
                                              float delta) {
    std::vector<InputEvent> played;
    Vec2 stroke;
    for (const InputEvent& event : events) {
        const bool isKey = event.kind == InputEvent::Kind::KeyDown || event.kind == InputEvent::Kind::KeyUp;
        if (event.kind == InputEvent::Kind::MouseMove && isMouseCaptured) {
            stroke += event.amount;
        } else if (isKey && move.IsMovedBy(event.key) && ButtonFor(event.key) == event.key) {
            // The arrow keys don't get here even if they move: ButtonFor turns them into the pad's
            // direction buttons.
            event.kind == InputEvent::Kind::KeyDown ? void(held.insert(event.key)) : void(held.erase(event.key));
        } else {
            played.push_back(event);
            if (isKey) played.back().key = ButtonFor(event.key);
        }
    }
    const auto holds = [this](const std::vector<Key>& side) {
        return std::ranges::any_of(side, [this](Key key) { return held.contains(key); }) ? 1.0f : 0.0f;
    };
    // Opposite keys cancel each other. W and D together give (1, 1), which is normalized to about
    // (0.71, 0.71).
    const Vec2 way(holds(move.right) - holds(move.left), holds(move.up) - holds(move.down));
    played.push_back({.kind = InputEvent::Kind::Stick, .stick = PadStick::Left, .amount = way.Normalized()});
    played.push_back({.kind = InputEvent::Kind::Stick, .stick = PadStick::Right, .amount = StickFor(stroke, delta)});
    return played;
}

Key PadForKeys::ButtonFor(Key key) const {
    switch (key) {
        case Key::Enter:
            return Key::PadA;
        case Key::Escape:
            return Key::PadB;
        case Key::Up:
            return Key::PadUp;
        case Key::Down:
            return Key::PadDown;
        case Key::Left:
            return Key::PadLeft;
        case Key::Right:
            return Key::PadRight;
        default:
            break;
    }
    // The first control that has both this key and a button decides. Without one the key stays as
    // it is, which Translate also takes as the sign that it may move the stick.
    for (const Binding& each : bindings.controls) {
        const Key button = each.KeyFor(true);
        if (button != Key::None && std::ranges::find(each.keys, key) != each.keys.end()) return button;
    }
    return key;
}

/// As far as it has to be held, since it strokes with the square of that.
Vec2 PadForKeys::StickFor(Vec2 stroke, float delta) const {
    if (stroke == Vec2() || delta <= 0) return {};
    const Vec2 fastest = look.strokeSpeed * delta;
    // The share of the fastest turn that this stroke needs, for each axis. A length of 0.25 gives
    // a root of 0.5, so the stick goes halfway from the dead zone to its edge; from 1 on it stays
    // at the edge.
    const Vec2 wanted = Vec2(stroke.x / fastest.x, stroke.y / fastest.y) * look.mouse;
    const float used = std::min(1.0f, std::sqrt(wanted.Length()));
    return wanted.Normalized() * (Input::DeadZone + (1 - Input::DeadZone) * used);
}

}  // namespace engine
