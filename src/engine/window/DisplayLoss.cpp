#include "engine/window/DisplayLoss.h"

#include <SDL.h>
#include <unistd.h>

#include <string_view>
#include <utility>

namespace engine {

namespace {

using Handler = int (*)(void* display);

std::function<void()> lastWork;

int EndInOrder(void*) {
    if (const auto work = std::exchange(lastWork, nullptr)) work();
    _exit(1);  // what else would be torn down needs the display
}

/// Only X11 is like that: with Wayland the window is closed as by its button.
void SetHandler(Handler handler) {
    const char* const driver = SDL_GetCurrentVideoDriver();
    if (!driver || driver != std::string_view("x11")) return;
    static void* const library = SDL_LoadObject("libX11.so.6");
    if (!library) return;
    const auto set = reinterpret_cast<Handler (*)(Handler)>(SDL_LoadFunction(library, "XSetIOErrorHandler"));
    if (set) set(handler);
}

}  // namespace

DisplayLoss::DisplayLoss(std::function<void()> work) {
    lastWork = std::move(work);
    SetHandler(EndInOrder);
}

DisplayLoss::~DisplayLoss() {
    lastWork = nullptr;
    SetHandler(nullptr);
}

}  // namespace engine
