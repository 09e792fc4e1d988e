#include "engine/app/GameWindow.h"

#include "engine/render/Picture.h"
#include "engine/ui/Widgets.h"

namespace engine {

GameWindow::GameWindow(Window& window, Widgets& widgets, Input& input)
    : window(window), widgets(widgets), windowInput(window, input), painter(widgets), device(painter.Stamps().Pixels()) {
    FitWidgets();
}

void GameWindow::FitWidgets() {
    widgets.SetScreenSize({static_cast<float>(window.Width()), static_cast<float>(window.Height())});
}

void GameWindow::HandleEvents() {
    window.HandleEvents(&windowInput);
    windowInput.HoldMouse();
    FitWidgets();
}

void GameWindow::TakePicture(std::string file) {
    pictureFile = std::move(file);
    window.SetWatched(true);
}

void GameWindow::Draw() {
    if (!window.IsWatched()) return;
    device.Draw(painter.Paint(), window.Width(), window.Height());
    if (IsTakingPicture()) {
        window.TakePicture().WritePng(pictureFile);
        pictureFile.clear();
        window.SetWatched(false);
    }
    window.Present();
}

}  // namespace engine
