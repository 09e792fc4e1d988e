#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "engine/input/Key.h"
#include "engine/math/Vec2.h"
#include "engine/window/Window.h"

struct _SDL_GameController;

namespace engine {

class Input;

/// Feeds the input with what happens in a window: window.HandleEvents(&windowInput). Gamepads may come and go.
class WindowInput final : public WindowListener {
public:
    WindowInput(const Window& window, Input& input);
    ~WindowInput() override;
    WindowInput(const WindowInput&) = delete;

    void Handle(const SDL_Event& event) override;
    /// Holds the mouse while the input wants that; to be called once a frame.
    void HoldMouse();
    /// As LabelsOf has them, of the keyboard that the player types on now.
    const std::map<Key, std::string>& KeyLabels() const { return keyLabels; }

private:
    struct Pad {
        int id;
        _SDL_GameController* controller;
        Vec2 sticks[2];
        bool triggers[2] = {false, false};
    };

    void ReadKeyboard();
    Vec2 FromPoints(float x, float y) const;
    void HandleAxis(int id, int axis, float value);
    void OpenPad(int index);
    void ClosePad(int id);
    int FingerIndex(int64_t id);

    const Window& window;
    Input& input;
    std::map<Key, std::string> keyLabels;
    std::vector<Pad> pads;
    static constexpr int64_t NoFinger = INT64_MIN;
    std::vector<int64_t> fingers;  // as the window system numbers them; noFinger where one has been lifted
    bool holdsMouse = false;
};

}  // namespace engine
