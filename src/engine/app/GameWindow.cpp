#include "engine/app/GameWindow.h"

#include "engine/ui/Widgets.h"
#include "engine/window/WindowPhotographer.h"

namespace engine {

GameWindow::GameWindow(Window& window, Widgets& widgets, Input& input, WindowPhotographer& photographer)
    : window(window),
      widgets(widgets),
      photographer(photographer),
      windowInput(window, input),
      painter(widgets),
      device(painter.Stamps().Pixels()) {
    FitWidgets();
    window.LetStepsWait(true);
}

GameWindow::~GameWindow() { window.LetStepsWait(false); }

void GameWindow::FitWidgets() {
    widgets.SetScreenSize({static_cast<float>(window.Width()), static_cast<float>(window.Height())});
}

void GameWindow::HandleEvents() {
    window.HandleEvents(&windowInput);
    windowInput.HoldMouse();
    widgets.SetKeyLabels(windowInput.KeyLabels());
    FitWidgets();
}

void GameWindow::Draw() {
    if (!window.IsWatched()) return;
    const DrawList& painted = painter.Paint();
    window.DrawLater([this, &painted] { device.Draw(painted, window.Width(), window.Height()); });
    if (photographer.IsAsked()) {
        window.FinishPicture();
        photographer.FrameIsFinished();
    }
    window.DrawLater([this] { window.Present(); });
}

}  // namespace engine
