#pragma once

#include <string>

#include "engine/input/WindowInput.h"
#include "engine/objects/System.h"
#include "engine/paint/PaintDevice.h"
#include "engine/ui/WidgetPainter.h"
#include "engine/window/Window.h"

namespace engine {

/// Shows each frame: what Graphics has drawn of the world, with the widgets over it. The last of the systems.
class GameWindow final : public System {
public:
    GameWindow(Window& window, Widgets& widgets, Input& input);

    /// Takes what the player has done since the last frame.
    void HandleEvents();
    /// Writes the next frame to a PNG file.
    void TakePicture(std::string file);
    bool IsTakingPicture() const { return !pictureFile.empty(); }

private:
    void Draw() override;
    void FitWidgets();

    Window& window;
    Widgets& widgets;
    WindowInput windowInput;
    WidgetPainter painter;
    PaintDevice device;
    std::string pictureFile;
};

}  // namespace engine
