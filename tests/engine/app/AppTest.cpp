#include <SDL.h>
#include <doctest/doctest.h>

#include <atomic>
#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/app/App.h"
#include "engine/objects/Object.h"
#include "engine/platform/device/Device.h"
#include "engine/window/Photographer.h"
#include "tests/DataFolder.h"
#include "tests/engine/platform/TestFolder.h"

using namespace engine;

namespace {

/// The game's data with an empty first scene.
struct EmptyGame : DataFolder {
    EmptyGame() : DataFolder{"game.json5", "scenes"} {
        Write("game.json5", "{firstScene: 'Empty'}");
        Write("scenes/Empty.json5", "{objects: []}");
    }
};

struct FrameCounter : System {
    std::atomic<int>& frames;
    explicit FrameCounter(std::atomic<int>& frames) : frames(frames) {}
    void Frame() override { ++frames; }
};

void Push(SDL_EventType type, Uint8 windowEvent = 0) {
    SDL_Event event{};
    event.type = type;
    event.window.event = windowEvent;
    SDL_PushEvent(&event);
}

void Sleep(int milliseconds) { std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds)); }

}  // namespace

TEST_CASE("the game stands still while its window has no focus") {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("ALSOFT_DRIVERS", "null", 1);
    const EmptyGame data;
    const TestFolder saves;
    std::atomic<int> frames = 0;
    App app({.saves = saves.path, .data = data.path});
    app.GetWorld().AddSystem<FrameCounter>(frames);
    std::string news;
    Object& listener = app.GetWorld().GetScenes().Permanent().Create("listener");
    app.GetWorld().Get<Device>().leftSignal.Listen(listener, [&] {
        news += "left ";
        app.GetWorld().Get<Photographer>().TakePicture([&](const Picture&) { news += "repainted "; });
    });
    app.GetWorld().Get<Device>().returnedSignal.Listen(listener, [&] { news += "returned"; });
    std::thread player([&] {
        while (frames < 5) Sleep(10);
        Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
        Sleep(300);
        const int before = frames;
        Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_EXPOSED);  // another window lay over it
        Sleep(200);
        CHECK(frames == before);
        Push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_GAINED);
        while (frames < before + 5) Sleep(10);
        Push(SDL_QUIT);
    });
    CHECK(app.Run() == 0);
    player.join();
    CHECK(news == "left repainted returned");
}

TEST_CASE("without a window the game waits for no clock") {
    struct Ender : System {
        World& world;
        explicit Ender(World& world) : world(world) {}
        void Frame() override {
            if (world.GetTime().UnscaledNow() > 20) world.Get<Device>().Quit(3);
        }
    };
    const EmptyGame data;
    const TestFolder saves;
    App app({.headless = true, .saves = saves.path, .data = data.path});
    app.GetWorld().AddSystem<Ender>(app.GetWorld());
    const auto start = std::chrono::steady_clock::now();
    CHECK(app.Run() == 3);
    CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(10));
}
