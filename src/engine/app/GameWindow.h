#pragma once

#include "engine/input/WindowInput.h"
#include "engine/objects/System.h"
#include "engine/paint/PaintDevice.h"
#include "engine/ui/graphics/WidgetPainter.h"
#include "engine/window/Window.h"

namespace engine {

class WindowPhotographer;

/// Shows each frame: what Graphics has drawn of the world, with the widgets over it. The last of the systems.
class GameWindow final : public System {
public:
    GameWindow(Window& window, Widgets& widgets, Input& input, WindowPhotographer& photographer);
    ~GameWindow() override;

    /// Takes what the player has done since the last frame.
    void HandleEvents();
    /// Without a display, whether all frames are drawn as if there were one.
    void SetWatched(bool value) { window.SetWatched(value); }

private:
    void Draw() override;
    void FitWidgets();

    Window& window;
    Widgets& widgets;
    WindowPhotographer& photographer;
    WindowInput windowInput;
    WidgetPainter painter;
    PaintDevice device;
};

}  // namespace engine
