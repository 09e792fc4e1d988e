#pragma once

#include <string>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Picture.h"
#include "engine/window/WindowSettings.h"

union SDL_Event;
struct SDL_Window;

namespace engine {

/// Gets what players do to a window.
class WindowListener {
public:
    virtual ~WindowListener() = default;
    virtual void Handle(const SDL_Event& event) = 0;
};

/// A window that OpenGL 3.3 (core) draws into, its context being current on the thread that made it.
/// What is drawn to framebuffer 0 shows after Present.
class Window {
public:
    enum class Display {
        Screen,
        None,  ///< all the same but for something to look at: needs no X server
    };

    /// Throws a std::runtime_error where there is no display or no OpenGL.
    Window(const std::string& title, const WindowSettings& settings, Display display = Display::Screen);
    ~Window();
    Window(const Window&) = delete;

    int Width() const { return width; }    ///< px
    int Height() const { return height; }  ///< px
    float RefreshRate() const;             ///< Hz, of the screen that it is on
    bool HasFocus() const { return focus; }
    /// Whether it is worth drawing: without a display it is not, unless somebody says so.
    bool IsWatched() const { return onScreen || watched; }
    void SetWatched(bool value) { watched = value; }
    /// What it last showed was lost under another window, or has another size than it has now.
    bool IsOutdated() const { return outdated; }
    /// The player wants to close it.
    bool IsClosing() const { return closing; }

    void SetSize(int newWidth, int newHeight);
    void SetFullScreen(bool value);
    void SetVsync(bool value);
    /// As the player left it, to be kept for the next run.
    const WindowSettings& Settings() const { return settings; }

    /// Works off all that happened since the last call. Alt+Enter (full screen) does not reach the listener.
    void HandleEvents(WindowListener* listener = nullptr);
    /// One of the last steps of a picture. It comes at once, unless steps can wait and processors draw: then it would
    /// only stand still until the steps before it are done, so it comes when the next picture is begun, and the game
    /// goes on meanwhile.
    void DrawLater(Action<void()> step);
    /// Does what waits, in its order.
    void FinishPicture();
    /// Whoever lets them wait leaves all drawing to such steps.
    void LetStepsWait(bool value);

    /// Shows what was drawn; waits for the screen when vsync is on.
    void Present();
    /// What was drawn since the last Present.
    Picture TakePicture();

    SDL_Window* Handle() const { return window; }  ///< for text input, the clipboard and the like

private:
    void Open(const std::string& title, Display display);
    void FitScreen();
    void ReadSize();

    WindowSettings settings;
    SDL_Window* window = nullptr;
    void* context = nullptr;
    int width = 0, height = 0;
    const bool onScreen;
    bool focus = true, closing = false, watched = false, outdated = false;
    bool isDrawnByProcessors = false, canStepsWait = false;
    std::vector<Action<void()>> steps;
};

}  // namespace engine
