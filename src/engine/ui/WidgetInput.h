#pragma once

#include "engine/input/InputListener.h"

namespace engine {

class Widgets;

/// Hands what the player does to the widgets that it concerns.
class WidgetInput final : public InputListener {
public:
    explicit WidgetInput(Widgets& widgets) : widgets(widgets) {}

    void Pressed(Pointer& pointer) override;
    void Moved(Pointer& pointer) override;
    void Released(Pointer& pointer) override;
    void Scrolled(Vec2 notches) override;
    void KeyPressed(Key key) override;
    void KeyReleased(Key key) override;
    void Typed(const std::string& text) override;

private:
    Widgets& widgets;
};

}  // namespace engine
