#include <SDL.h>
#include <doctest/doctest.h>
#include <epoxy/gl.h>

#include <vector>

#include "engine/window/Window.h"

using namespace engine;

namespace {

struct KeyRecorder : WindowListener {
    std::vector<int> keys;
    void Handle(const SDL_Event& event) override {
        if (event.type == SDL_KEYDOWN) keys.push_back(event.key.keysym.sym);
    }
};

void Press(int key, int modifiers) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    event.key.keysym.mod = static_cast<Uint16>(modifiers);
    SDL_PushEvent(&event);
}

}  // namespace

TEST_CASE("a window without a display has the size asked for and can be drawn into") {
    WindowSettings settings;
    settings.width = 640;
    settings.height = 360;
    Window window("test", settings, Window::Display::None);
    CHECK(window.Width() == 640);
    CHECK(window.Height() == 360);

    glClearColor(1, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    unsigned char corner[4] = {};
    glReadPixels(639, 359, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, corner);
    CHECK(corner[0] == 255);
    CHECK(corner[1] == 0);
    CHECK(glGetError() == GL_NO_ERROR);

    KeyRecorder recorder;
    Press(SDLK_w, KMOD_NONE);
    Press(SDLK_RETURN, KMOD_LALT);
    window.HandleEvents(&recorder);
    CHECK(recorder.keys == std::vector<int>{SDLK_w});
    CHECK(!window.IsClosing());
}
