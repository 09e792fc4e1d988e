#include <doctest/doctest.h>
#include <epoxy/gl.h>

#include <optional>
#include <stdexcept>

#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/window/Window.h"
#include "engine/window/WindowPhotographer.h"

using namespace engine;

TEST_CASE("each picture shows the frame after its request, whatever others do with theirs") {
    Window window("test", {.width = 320, .height = 180}, Window::Display::None);
    WindowPhotographer photographer(&window);
    const auto finishFrame = [&](float red) {
        glClearColor(red, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
        photographer.FrameIsFinished();
        window.Present();
    };
    int first = -1, second = -1;
    photographer.TakePicture([](const Picture&) { throw std::runtime_error("no room"); });
    photographer.TakePicture([&](const Picture& picture) {
        first = picture.At(319, 179)[0];
        photographer.TakePicture([&](const Picture& next) { second = next.At(0, 0)[0]; });
    });
    CHECK(window.IsWatched());
    finishFrame(1);
    CHECK(first == 255);
    CHECK(second == -1);
    CHECK(window.IsWatched());
    finishFrame(0);
    CHECK(second == 0);
    CHECK(!window.IsWatched());
}

TEST_CASE("without a window the picture is empty, and no file pretends otherwise") {
    const Files files(GAME_DATA);
    World world(files);
    world.AddSystem<WindowPhotographer>(nullptr);
    std::optional<Picture> picture;
    world.Get<Photographer>().TakePicture([&](const Picture& taken) { picture = taken; });
    CHECK(!picture);
    world.RunFrame(0.02f);
    REQUIRE(picture);
    CHECK(picture->IsEmpty());
    CHECK_THROWS(picture->WritePng("/tmp/empty.png"));
}
