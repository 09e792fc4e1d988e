#include <doctest/doctest.h>
#include <epoxy/gl.h>

#include "engine/data/Files.h"
#include "engine/render/Renderer.h"
#include "engine/render/Stage.h"
#include "engine/render/models/Models.h"
#include "engine/render/textures/Texture.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

/// A car on the ground, seen from its side.
struct Fixture {
    Window window{"test", {.width = 320, .height = 180}, Window::Display::None};
    Renderer renderer;
    Models models{Files(GAME_DATA)};
    Stage stage;
    ModelInstance ground{stage, models.Get("ground")}, car{stage, models.Get("sedan")};
    StageCamera camera{stage};

    Fixture() {
        camera.view.position = {0, 1, -6};
        car.SetPlace(Matrix::From({}, Quat::Euler(0, 90, 0)));
    }
    Picture Draw() {
        renderer.Draw(stage, window);
        CHECK(glGetError() == GL_NO_ERROR);
        return window.TakePicture();
    }
    static bool IsRed(const uint8_t* pixel) { return pixel[0] > 2 * pixel[1] && pixel[0] > 2 * pixel[2]; }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "the same stage gives the same picture, by day and by night") {
    car.SetPaint('P', Color(1, 0, 0));
    Sky night;
    night.night = true;
    night.skyFill = {0.3f, 0.3f, 0.3f};
    for (const Sky& sky : {Sky(), night}) {
        stage.SetSky(this, sky);
        const Picture first = Draw();
        CHECK(IsRed(first.At(160, 98)));
        CHECK(!IsRed(first.At(10, 10)));
        CHECK(Draw().pixels == first.pixels);
    }
}

TEST_CASE_FIXTURE(Fixture,
                  "a lazy camera leaves out every other picture if they come fast, and none of a new texture") {
    StageCamera small(stage);
    small.isLazy = true;
    small.target = std::make_shared<const Texture>(8, 8);
    CHECK(!small.Rests(1));
    CHECK(small.Rests(1.016));
    CHECK(!small.Rests(1.033));
    CHECK(!small.Rests(1.066));
    small.target = std::make_shared<const Texture>(8, 8);
    CHECK(!small.Rests(1.07));
}

TEST_CASE_FIXTURE(Fixture, "a camera films the layers it sees into a texture, and leaves the window alone") {
    car.SetPaint('P', Color(1, 0, 0));
    car.layer = 5;
    camera.layers = ~(1u << 5);
    StageCamera second(stage);
    second.view = camera.view;
    second.layers = 1u << 5;
    second.ground = StageCamera::Ground::Color;
    second.color = Color(0, 0, 1);
    const auto texture = std::make_shared<const Texture>(64, 36);
    second.target = texture;
    CHECK(!IsRed(Draw().At(160, 98)));

    std::vector<uint8_t> filmed(64 * 36 * 4);
    glBindTexture(GL_TEXTURE_2D, texture->Name());
    glGetTexImage(GL_TEXTURE_2D, 0, GL_RGBA, GL_UNSIGNED_BYTE, filmed.data());
    CHECK(IsRed(&filmed[(16 * 64 + 32) * 4]));
    CHECK(filmed[2] == 255);  // its ground, in the lower left
}
