/*
 * Feeds hand-made SDL events through a WindowInput and checks what Input reports. The answers are
 * read after input.Frame(), so each round sends its events first, calls Frame once and then
 * checks. The window is made with Display::None.
 */
#include <SDL.h>
#include <doctest/doctest.h>

#include "engine/input/Input.h"
#include "engine/input/WindowInput.h"
#include "engine/objects/Time.h"

using namespace engine;

TEST_CASE("what happens in a window reaches the input in pixels from the lower left corner") {
    WindowSettings settings;
    settings.width = 640;
    settings.height = 360;
    Window window("test", settings, Window::Display::None);
    Time time;
    Input input(time);
    WindowInput feeder(window, input);
    const auto send = [&](auto fill) {
        SDL_Event event{};
        fill(event);
        feeder.Handle(event);
    };

    send([](SDL_Event& event) {
        event.type = SDL_KEYDOWN;
        event.key.keysym.scancode = SDL_SCANCODE_W;
    });
    send([](SDL_Event& event) {
        event.type = SDL_KEYDOWN;
        event.key.keysym.scancode = SDL_SCANCODE_AUDIONEXT;  // higher than any key that the game knows
    });
    send([](SDL_Event& event) {
        event.type = SDL_MOUSEMOTION;
        // SDL_Event is a union, so assigning motion also overwrites the type, which is why it is
        // given again.
        event.motion = {.type = SDL_MOUSEMOTION, .x = 100, .y = 60, .xrel = 4, .yrel = 3};
    });
    send([](SDL_Event& event) {
        event.type = SDL_MOUSEBUTTONDOWN;
        event.button.button = SDL_BUTTON_LEFT;
    });
    input.Frame();
    CHECK(input.IsHeld(Key::W));
    // SDL counts y from the top: 360 - 60 = 300, and a movement of 3 downwards becomes -3.
    CHECK(input.Primary().position == Vec2(100, 300));
    CHECK(input.MouseMovement() == Vec2(4, -3));
    CHECK(input.PrimaryWasPressed());

    // These ids need more than 32 bits, as SDL_FingerID allows.
    for (const SDL_FingerID id : {7000000001, 7000000002}) {
        send([&](SDL_Event& event) {
            event.type = SDL_FINGERDOWN;
            event.tfinger.fingerId = id;
            event.tfinger.x = 0.5f;
            event.tfinger.y = 0.25f;
        });
    }
    send([](SDL_Event& event) {
        event.type = SDL_WINDOWEVENT;
        // No release is sent for the key, the button or the fingers; losing the focus has to let
        // go of all of them.
        event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    });
    input.Frame();
    CHECK_FALSE(input.IsHeld(Key::W));
    CHECK_FALSE(input.Primary().isDown);
}
