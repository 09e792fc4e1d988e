#include "engine/input/WindowInput.h"

#include <SDL.h>

#include <algorithm>
#include <utility>

#include "engine/input/Input.h"
#include "engine/math/Scalar.h"

namespace engine {

namespace {

Key KeyOf(SDL_Scancode code) { return code < static_cast<int>(Key::MouseLeft) ? static_cast<Key>(code) : Key::None; }

Key KeyOfButton(int button) {
    switch (button) {
        case SDL_BUTTON_LEFT:
            return Key::MouseLeft;
        case SDL_BUTTON_RIGHT:
            return Key::MouseRight;
        case SDL_BUTTON_MIDDLE:
            return Key::MouseMiddle;
        case SDL_BUTTON_X1:
            return Key::MouseBack;
        case SDL_BUTTON_X2:
            return Key::MouseForward;
        default:
            return Key::None;
    }
}

Key KeyOfPad(int button) {
    const bool isKnown = button >= 0 && button <= SDL_CONTROLLER_BUTTON_DPAD_RIGHT;
    return isKnown ? static_cast<Key>(static_cast<int>(Key::PadA) + button) : Key::None;
}

}  // namespace

WindowInput::WindowInput(const Window& window, Input& input) : window(window), input(input) {
    SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // announces each gamepad as if it had just come
    ReadKeyboard();
}

WindowInput::~WindowInput() {
    for (const Pad& pad : pads) SDL_GameControllerClose(pad.controller);
    SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void WindowInput::Handle(const SDL_Event& event) {
    using Kind = InputEvent::Kind;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return input.Push({.kind = event.type == SDL_KEYDOWN ? Kind::KeyDown : Kind::KeyUp,
                               .key = KeyOf(event.key.keysym.scancode)});
        case SDL_KEYMAPCHANGED:
            return ReadKeyboard();
        case SDL_TEXTINPUT:
            return input.Push({.kind = Kind::Text, .text = event.text.text});
        case SDL_MOUSEMOTION: {
            if (event.motion.which == SDL_TOUCH_MOUSEID) return;
            const Vec2 moved = FromPoints(event.motion.xrel * 1.0f, event.motion.yrel * 1.0f) - FromPoints(0, 0);
            return input.Push({.kind = Kind::MouseMove,
                               .position = FromPoints(event.motion.x * 1.0f, event.motion.y * 1.0f),
                               .amount = moved});
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID) return;
            return input.Push({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::KeyDown : Kind::KeyUp,
                               .key = KeyOfButton(event.button.button)});
        case SDL_MOUSEWHEEL:
            return input.Push({.kind = Kind::Wheel, .amount = {event.wheel.preciseX, event.wheel.preciseY}});
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            const Kind kind = event.type == SDL_FINGERDOWN ? Kind::FingerDown
                              : event.type == SDL_FINGERUP ? Kind::FingerUp
                                                           : Kind::FingerMove;
            const int finger = FingerIndex(event.tfinger.fingerId);
            if (kind == Kind::FingerUp) fingers[finger] = NoFinger;
            const Vec2 place(event.tfinger.x * window.Width(), (1 - event.tfinger.y) * window.Height());
            return input.Push({.kind = kind, .finger = finger, .position = place});
        }
        case SDL_CONTROLLERDEVICEADDED:
            return OpenPad(event.cdevice.which);
        case SDL_CONTROLLERDEVICEREMOVED:
            return ClosePad(event.cdevice.which);
        case SDL_CONTROLLERBUTTONDOWN:
        case SDL_CONTROLLERBUTTONUP:
            return input.Push({.kind = event.type == SDL_CONTROLLERBUTTONDOWN ? Kind::KeyDown : Kind::KeyUp,
                               .key = KeyOfPad(event.cbutton.button),
                               .pad = event.cbutton.which});
        case SDL_CONTROLLERAXISMOTION:
            return HandleAxis(event.caxis.which, event.caxis.axis, event.caxis.value / 32767.0f);
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) input.Push({.kind = Kind::FocusLost});
            return;
        default:
            return;
    }
}

void WindowInput::ReadKeyboard() {
    keyLabels = LabelsOf([](Key key) {
        const SDL_Keycode code = SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(key));
        return code & SDLK_SCANCODE_MASK ? 0 : static_cast<char32_t>(code);  // such a key types nothing
    });
}

Vec2 WindowInput::FromPoints(float x, float y) const {
    int width = 1, height = 1;  // a point may be several pixels
    SDL_GetWindowSize(window.Handle(), &width, &height);
    return {x * window.Width() / width, window.Height() - y * window.Height() / height};
}

void WindowInput::HandleAxis(int id, int axis, float value) {
    const auto pad = std::find_if(pads.begin(), pads.end(), [&](const Pad& each) { return each.id == id; });
    if (pad == pads.end()) return;
    if (axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT || axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT) {
        const bool isRight = axis == SDL_CONTROLLER_AXIS_TRIGGERRIGHT, isHeld = value > 0.5f;
        if (std::exchange(pad->triggers[isRight], isHeld) == isHeld) return;
        input.Push({.kind = isHeld ? InputEvent::Kind::KeyDown : InputEvent::Kind::KeyUp,
                    .key = isRight ? Key::PadRightTrigger : Key::PadLeftTrigger,
                    .pad = id});
        return;
    }
    const bool isRight = axis == SDL_CONTROLLER_AXIS_RIGHTX || axis == SDL_CONTROLLER_AXIS_RIGHTY;
    const bool isAcross = axis == SDL_CONTROLLER_AXIS_LEFTX || axis == SDL_CONTROLLER_AXIS_RIGHTX;
    Vec2& stick = pad->sticks[isRight];
    (isAcross ? stick.x : stick.y) = isAcross ? value : -value;
    input.Push({.kind = InputEvent::Kind::Stick,
                .pad = id,
                .stick = isRight ? PadStick::Right : PadStick::Left,
                .amount = stick});
}

void WindowInput::OpenPad(int index) {
    SDL_GameController* const controller = SDL_GameControllerOpen(index);
    if (controller) pads.push_back({SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(controller)), controller});
}

void WindowInput::ClosePad(int id) {
    const auto pad = std::find_if(pads.begin(), pads.end(), [&](const Pad& each) { return each.id == id; });
    if (pad == pads.end()) return;
    SDL_GameControllerClose(pad->controller);
    pads.erase(pad);
    input.Push({.kind = InputEvent::Kind::PadLost, .pad = id});
}

int WindowInput::FingerIndex(int64_t id) {
    auto found = std::find(fingers.begin(), fingers.end(), id);
    if (found == fingers.end()) found = std::find(fingers.begin(), fingers.end(), NoFinger);
    if (found == fingers.end()) found = fingers.insert(fingers.end(), NoFinger);
    *found = id;
    return static_cast<int>(found - fingers.begin());
}

void WindowInput::HoldMouse() {
    if (input.IsMouseCaptured() == holdsMouse) return;
    holdsMouse = !holdsMouse;
    SDL_SetRelativeMouseMode(holdsMouse ? SDL_TRUE : SDL_FALSE);
}

}  // namespace engine
