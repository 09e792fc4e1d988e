/*
 * Turns the events gathered since the last frame into the state that the game asks for, and tells
 * a listener as it changes. Frame first clears what holds for one frame only, then hands each
 * event to Handle in order. Keys are kept apart for the keyboard and mouse and for each gamepad,
 * but count as one when asked for. Pointer 0 is the mouse and the fingers follow it; the left
 * button also works pointer 0.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <utility>

#include "engine/input/InputListener.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace engine {

void Input::Frame() {
    pressed.reset();
    mouseMovement = {};
    primaryPressed = false;
    // Takes the events out first, so that any added while these are handled wait for the next
    // frame.
    std::vector<InputEvent> due = std::exchange(events, {});
    if (translator) due = translator(std::move(due));
    for (const InputEvent& event : due) Handle(event);
}

void Input::Handle(const InputEvent& event) {
    switch (event.kind) {
        case InputEvent::Kind::KeyDown:
            return ChangeKey(event, true);
        case InputEvent::Kind::KeyUp:
            return ChangeKey(event, false);
        case InputEvent::Kind::FingerDown:
            return Press(IndexOf(event.finger), event.position);
        case InputEvent::Kind::FingerMove:
            return Move(IndexOf(event.finger), event.position);
        case InputEvent::Kind::FingerUp:
            // Moves first, so that the listener learns the last position before the release.
            Move(IndexOf(event.finger), event.position);
            return Release(IndexOf(event.finger));
        case InputEvent::Kind::MouseMove:
            mouseMovement += event.amount;
            // A captured mouse still adds to the movement, but its pointer stays in place.
            if (!mouseCaptured) Move(0, event.position);
            return;
        case InputEvent::Kind::Wheel:
            if (listener) listener->Scrolled(event.amount);
            return;
        case InputEvent::Kind::Stick:
            // The comparison serves as the index: 0 for the left stick, 1 for the right.
            if (event.stick != PadStick::None) PadOf(event.pad).sticks[event.stick == PadStick::Right] = event.amount;
            return;
        case InputEvent::Kind::PadLost:
            return LosePad(event.pad);
        case InputEvent::Kind::Text:
            if (listener) listener->Typed(event.text);
            return;
        case InputEvent::Kind::FocusLost:
            return LoseFocus();
    }
}

void Input::ChangeKey(const InputEvent& event, bool down) {
    // Compared over all devices: if two gamepads hold the same key and one lets go, it is still
    // held and no release is told.
    const bool before = IsHeld(event.key);
    const size_t index = static_cast<size_t>(event.key);
    (IsPadKey(event.key) ? PadOf(event.pad).held : held)[index] = down;
    if (IsHeld(event.key) == before) {
        if (listener && down) listener->KeyRepeated(event.key);
        return;
    }
    // Stays set until the next frame, even if the key goes up within this one.
    if (down) pressed[index] = true;
    if (down) padWasUsedLast = IsPadKey(event.key);
    if (listener) down ? listener->KeyPressed(event.key) : listener->KeyReleased(event.key);
    if (event.key != Key::MouseLeft) return;
    if (!down) {
        Release(0);
    } else if (!mouseCaptured) {
        Press(0, pointers[0].position);
    }
}

void Input::Press(size_t index, Vec2 position) {
    Pointer& pointer = pointers[index];
    // A pointer that is already down keeps its first press position and time.
    if (pointer.isDown) return;
    pointer.position = pointer.pressPosition = position;
    pointer.pressTime = time.UnscaledNow();
    pointer.isDown = true;
    pointer.dragging = false;
    pointer.hasThreshold = true;
    // The primary pointer keeps its part while it is down; after that, the next one pressed takes
    // over.
    if (!pointers[primary].isDown || primary == index) {
        primary = index;
        primaryPressed = true;
    }
    if (listener) listener->Pressed(pointer);
}

void Input::Move(size_t index, Vec2 position) {
    Pointer& pointer = pointers[index];
    if (pointer.position.x == position.x && pointer.position.y == position.y) return;
    pointer.position = position;
    if (listener) listener->Moved(pointer);
}

void Input::Release(size_t index) {
    Pointer& pointer = pointers[index];
    if (!pointer.isDown) return;
    pointer.isDown = false;
    if (listener) listener->Released(pointer);
    // Cleared only after the listener was told, so that it can tell the end of a drag from a
    // click.
    pointer.dragging = false;
}

void Input::LosePad(int id) {
    // A copy, since ChangeKey changes the gamepad's own keys during the walk. The gamepad goes
    // only after its releases were told, and its sticks go with it.
    const Pad lost = PadOf(id);
    for (size_t key = 0; key < KeyCount; ++key) {
        if (lost.held[key])
            ChangeKey({.kind = InputEvent::Kind::KeyUp, .key = static_cast<Key>(key), .pad = id}, false);
    }
    std::erase_if(pads, [&](const Pad& pad) { return pad.id == id; });
}

void Input::LoseFocus() {
    while (!pads.empty()) LosePad(pads.back().id);
    for (size_t key = 0; key < KeyCount; ++key) {
        if (held[key]) ChangeKey({.kind = InputEvent::Kind::KeyUp, .key = static_cast<Key>(key)}, false);
    }
    // The left button has released pointer 0 already, if it was held; this is for the fingers, and
    // pointers that are up are ignored.
    for (size_t i = 0; i < pointers.size(); ++i) Release(i);
}

bool Input::IsHeld(Key key) const {
    const size_t index = static_cast<size_t>(key);
    return held[index] || std::any_of(pads.begin(), pads.end(), [&](const Pad& pad) { return pad.held[index]; });
}

Vec2 Input::Stick(PadStick stick) const {
    Vec2 sum;
    if (stick == PadStick::None) return sum;
    for (const Pad& pad : pads) sum += pad.sticks[stick == PadStick::Right];
    // Stretches what lies beyond the dead zone to the whole range, so there is no jump at its
    // edge. With a DeadZone of 0.2, a length of 0.6 would give 0.5. The sum of several gamepads is
    // cut to 1.
    const float length = sum.Length(), used = Clamp01((length - DeadZone) / (1 - DeadZone));
    return sum.Normalized() * used;
}

void Input::SetMouseCaptured(bool value) {
    // Ends a press under way, as the pointer no longer follows the mouse from here on.
    if (value && !mouseCaptured) Release(0);
    mouseCaptured = value;
}

size_t Input::IndexOf(int finger) {
    // Finger 2 has place 3, so four pointers are needed; the missing ones are added with their
    // ids. Growing may move them all, so a reference to a pointer must be taken afterwards.
    while (pointers.size() < static_cast<size_t>(finger) + 2) {
        const int id = static_cast<int>(pointers.size()) - 1;
        pointers.emplace_back().id = id;
    }
    return static_cast<size_t>(finger) + 1;
}

Input::Pad& Input::PadOf(int id) {
    for (Pad& pad : pads) {
        if (pad.id == id) return pad;
    }
    // A gamepad is added when it is first heard of. The reference holds until one is added or
    // removed.
    return pads.emplace_back(Pad{id});
}

}  // namespace engine
