#include "engine/window/Window.h"

#include <SDL.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>
#include <string_view>
#include <utility>

#include "engine/window/Processors.h"

#ifdef __SANITIZE_ADDRESS__
/// Graphics drivers keep memory until the program ends. Once they are unloaded, that looks like leaks of our own.
extern "C" int dlclose(void*) { return 0; }
/// So does the desktop's message bus, which SDL asks about the screen.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus"; }
#endif

namespace engine {

namespace {

constexpr int SmallestWidth = 640, SmallestHeight = 360;  // points: texts can't be read in a smaller one

[[noreturn]] void Fail(const char* what) {
    const std::string reason = SDL_GetError();
    throw std::runtime_error(std::string(what) + ": " + reason);
}

bool IsAltEnter(const SDL_Event& event) {
    return event.type == SDL_KEYDOWN && event.key.keysym.sym == SDLK_RETURN && event.key.keysym.mod & KMOD_ALT;
}

}  // namespace

Window::Window(const std::string& title, const WindowSettings& settings, Display display)
    : settings(settings), onScreen(display == Display::Screen) {
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, display == Display::None ? "offscreen" : nullptr,
                            display == Display::None ? SDL_HINT_OVERRIDE : SDL_HINT_DEFAULT);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("there is no display");
    try {
        // Where nothing else works, the library falls back to a driver that shows nothing.
        const bool shows =
            SDL_GetCurrentVideoDriver() != std::string_view("offscreen") || std::getenv("SDL_VIDEODRIVER");
        if (onScreen && !shows) throw std::runtime_error("there is no display; --headless needs none");
        Open(title, display);
    } catch (...) {
        if (window) SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw;
    }
}

void Window::Open(const std::string& title, Display display) {
    // Some drivers can work beside this thread, but only do if they are asked, and then remark on it.
    setenv("mesa_glthread", "true", 0);
    setenv("MESA_DEBUG", "silent", 0);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
    if (display == Display::Screen) flags |= SDL_WINDOW_RESIZABLE;
    if (display == Display::Screen && settings.fullScreen) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, settings.width,
                              settings.height, flags);
    if (!window) Fail("no window could be opened");
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("OpenGL 3.3 is missing");
    isDrawnByProcessors = IsDrawnByProcessors();
    if (display == Display::Screen) FitScreen();
    SetVsync(settings.vsync && display == Display::Screen);
    ReadSize();
}

/// With its frame, beside the desktop's own bars.
void Window::FitScreen() {
    SDL_SetWindowMinimumSize(window, SmallestWidth, SmallestHeight);
    SDL_Rect usable;
    const int screen = SDL_GetWindowDisplayIndex(window);
    if (settings.fullScreen || SDL_GetDisplayUsableBounds(screen, &usable) != 0) return;
    int top = 0, left = 0, bottom = 0, right = 0, shownWidth = 0, shownHeight = 0;
    SDL_PumpEvents();  // or the frame would not be known yet
    SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
    SDL_GetWindowSize(window, &shownWidth, &shownHeight);
    const int widest = usable.w - left - right, highest = usable.h - top - bottom;
    if (shownWidth <= widest && shownHeight <= highest) return;
    const int fittingWidth = std::min(shownWidth, widest), fittingHeight = std::min(shownHeight, highest);
    SDL_SetWindowSize(window, fittingWidth, fittingHeight);
    SDL_SetWindowPosition(window, usable.x + left + (widest - fittingWidth) / 2,
                          usable.y + top + (highest - fittingHeight) / 2);
}

Window::~Window() {
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::ReadSize() {
    SDL_GL_GetDrawableSize(window, &width, &height);
    if (!settings.fullScreen) SDL_GetWindowSize(window, &settings.width, &settings.height);
}

float Window::RefreshRate() const {
    SDL_DisplayMode mode{};
    const bool known =
        SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) == 0 && mode.refresh_rate > 0;
    return known ? static_cast<float>(mode.refresh_rate) : 60;
}

void Window::SetSize(int newWidth, int newHeight) {
    SDL_SetWindowSize(window, newWidth, newHeight);
    ReadSize();
}

void Window::SetFullScreen(bool value) {
    if (SDL_SetWindowFullscreen(window, value ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0) != 0) return;
    settings.fullScreen = value;
    ReadSize();
}

void Window::SetVsync(bool value) {
    settings.vsync = value;
    SDL_GL_SetSwapInterval(value ? 1 : 0);
}

void Window::HandleEvents(WindowListener* listener) {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (IsAltEnter(event)) {
            if (!event.key.repeat) SetFullScreen(!settings.fullScreen);
            continue;
        }
        if (event.type == SDL_QUIT) closing = true;
        if (event.type == SDL_WINDOWEVENT) {
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) ReadSize();
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED || event.window.event == SDL_WINDOWEVENT_EXPOSED)
                outdated = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) focus = true;
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) focus = false;
        }
        if (listener) listener->Handle(event);
    }
}

void Window::DrawLater(Action<void()> step) {
    steps.push_back(std::move(step));
    if (!canStepsWait || !isDrawnByProcessors) FinishPicture();
}

void Window::LetStepsWait(bool value) {
    canStepsWait = value;
    steps.clear();
}

void Window::FinishPicture() {
    for (const auto& step : std::exchange(steps, {})) step();
}

void Window::Present() {
    FinishPicture();
    SDL_GL_SwapWindow(window);
    outdated = false;
}

Picture Window::TakePicture() {
    FinishPicture();
    Picture picture{width, height, std::vector<uint8_t>(static_cast<size_t>(width) * height * 4)};
    const size_t row = static_cast<size_t>(width) * 4;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    for (int y = 0; y < height; ++y) {  // OpenGL's first row is the lowest
        glReadPixels(0, height - 1 - y, width, 1, GL_RGBA, GL_UNSIGNED_BYTE, &picture.pixels[y * row]);
    }
    return picture;
}

}  // namespace engine
