#pragma once

#include <bitset>
#include <deque>
#include <vector>

#include "engine/base/Action.h"
#include "engine/input/InputEvent.h"
#include "engine/input/Pointer.h"
#include "engine/objects/System.h"

namespace engine {

class InputListener;
class Time;

/// What the player's hands do: keys, mouse, fingers, gamepads.
class Input final : public System {
public:
    static constexpr float DeadZone = 0.15f;  ///< sticks don't rest exactly in the middle

    explicit Input(const Time& time) : time(time), pointers(1) { pointers[0].position = {-1, -1}; }

    void SetListener(InputListener* value) { listener = value; }
    /// Sees the events of each frame first, and hands on what it makes of them.
    using Translator = Action<std::vector<InputEvent>(std::vector<InputEvent>)>;
    void SetTranslator(Translator value) { translator = std::move(value); }
    /// Takes effect with the next frame.
    void Push(InputEvent event) { events.push_back(std::move(event)); }
    void Frame() override;

    bool IsHeld(Key key) const;
    /// In this frame, even if it was let go in it too.
    bool WasPressed(Key key) const { return pressed[static_cast<size_t>(key)]; }
    Vec2 Stick(PadStick stick) const;                     ///< of all gamepads together, no longer than 1
    Vec2 MouseMovement() const { return mouseMovement; }  ///< px in this frame

    bool PadWasUsedLast() const { return padWasUsedLast; }

    const Pointer& Mouse() const { return pointers[0]; }  ///< beside the screen until it is moved
    /// The first finger, or the mouse.
    const Pointer& Primary() const { return pointers[primary]; }
    bool PrimaryWasPressed() const { return primaryPressed; }  ///< in this frame

    /// A captured mouse has no place on the screen: it only moves and clicks.
    void SetMouseCaptured(bool value);
    bool IsMouseCaptured() const { return mouseCaptured; }

private:
    struct Pad {
        int id;
        std::bitset<KeyCount> held;
        Vec2 sticks[2];
    };

    void Handle(const InputEvent& event);
    void ChangeKey(const InputEvent& event, bool down);
    void Press(size_t index, Vec2 position);
    void Move(size_t index, Vec2 position);
    void Release(size_t index);
    void LosePad(int id);
    void LoseFocus();
    size_t IndexOf(int finger);
    Pad& PadOf(int id);

    const Time& time;
    InputListener* listener = nullptr;
    Translator translator;
    std::vector<InputEvent> events;

    std::bitset<KeyCount> held, pressed;  // held: without gamepads
    std::vector<Pad> pads;                // those that were used and are still there
    std::deque<Pointer> pointers;         // the mouse, then the fingers; never moved, as others keep them
    size_t primary = 0;
    Vec2 mouseMovement;
    bool primaryPressed = false, mouseCaptured = false, padWasUsedLast = false;
};

}  // namespace engine
