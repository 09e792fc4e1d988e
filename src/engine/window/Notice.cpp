#include "engine/window/Notice.h"

#include <SDL.h>

#include <cstdlib>

namespace engine {

void ShowNotice(const std::string& title, const std::string& text) {
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) return;
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), nullptr);
}

}  // namespace engine
