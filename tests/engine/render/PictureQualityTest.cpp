#include <doctest/doctest.h>
#include <epoxy/gl.h>

#include "engine/data/Files.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/render/PictureQuality.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stage.h"
#include "engine/render/models/Models.h"
#include "engine/window/Window.h"

using namespace engine;

TEST_CASE("a resolution is kept to the pixel, and goes with the size of the screen") {
    SimulatedDevice device({}, "");
    device.screen.width = 2400;
    device.screen.height = 1080;
    PictureQuality quality(device, nullptr);
    CHECK(quality.Resolution() == Vec2(2400, 1080));
    quality.SetResolution({747, 336});
    CHECK(quality.Resolution() == Vec2(747, 336));
    device.screen.width = 1200;
    device.screen.height = 540;
    CHECK(quality.Resolution() == Vec2(374, 168));
}

TEST_CASE("frames keep to the target unless the player allows fewer or the screen sets the same beat") {
    const SimulatedDevice device({}, "");
    Window window("test", {.width = 320, .height = 180, .frameLimit = 120}, Window::Display::None);
    PictureQuality quality(device, &window);
    const int rate = static_cast<int>(quality.RefreshRate());
    const struct {
        int vsync, target, limit;
    } cases[] = {{0, -1, 120}, {0, 30, 30}, {0, 500, 120}, {0, rate, rate}, {1, rate, 120}, {1, rate / 2, rate / 2}};
    for (const auto& [vsync, target, limit] : cases) {
        CAPTURE(vsync);
        CAPTURE(target);
        quality.SetVsyncCount(vsync);
        quality.SetTargetFrameRate(target);
        CHECK(quality.FrameLimit() == limit);
        CHECK(window.Settings().vsync == (vsync > 0));
    }
}

TEST_CASE("a lower quality shows the same scene, with coarser pixels and without shadows") {
    Window window("test", {.width = 320, .height = 180}, Window::Display::None);
    Renderer renderer;
    Models models{Files(GAME_DATA)};
    Stage stage;
    ModelInstance ground(stage, models.Get("ground")), car(stage, models.Get("sedan"));
    StageCamera camera(stage);
    camera.view.position = {0, 6, -8};
    camera.view.rotation = Quat::Euler(35, 0, 0);
    const SimulatedDevice device({}, "");
    PictureQuality quality(device, &window);
    const auto draw = [&] {
        renderer.Draw(stage, window, quality.Detail());
        CHECK(glGetError() == GL_NO_ERROR);
        return window.TakePicture();
    };
    const auto difference = [](const Picture& a, const Picture& b) {  // mean, in steps of 255
        double sum = 0;
        for (size_t i = 0; i < a.pixels.size(); ++i) sum += std::abs(a.pixels[i] - b.pixels[i]);
        return sum / static_cast<double>(a.pixels.size());
    };
    const Picture best = draw();

    quality.SetResolution(quality.Resolution() * 0.5f);
    const Picture coarse = draw();
    quality.SetShaderDetail(600);
    const Picture rough = draw();
    for (const Picture* picture : {&coarse, &rough}) {
        CHECK(difference(best, *picture) > 0.1);
        CHECK(difference(best, *picture) < 4);
    }
    CHECK(coarse.pixels != rough.pixels);

    quality.SetResolution({1280, 720});
    quality.SetShaderDetail(900);
    quality.SetLevel(0);
    const Picture sunny = draw();
    int brighter = 0, darker = 0;
    for (size_t i = 1; i < best.pixels.size(); i += 4) {
        brighter += sunny.pixels[i] > best.pixels[i] + 10;
        darker += sunny.pixels[i] + 10 < best.pixels[i];
    }
    CHECK(brighter > 100);
    CHECK(darker < 30);
    quality.SetLevel(1);
    CHECK(draw().pixels == best.pixels);
}
