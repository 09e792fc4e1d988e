#include <doctest/doctest.h>
#include <epoxy/gl.h>

#include "engine/paint/PaintDevice.h"
#include "engine/paint/Painter.h"
#include "engine/paint/StampSet.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr int Side = 64;

struct Screen {
    Window window{"test", Settings(), Window::Display::None};
    StampSet stamps;
    PaintDevice device{stamps.Pixels()};
    DrawList list;
    Painter painter{list, stamps, 2};

    static WindowSettings Settings() {
        WindowSettings settings;
        settings.width = settings.height = Side;
        return settings;
    }
    std::vector<uint32_t> Pixels() const {
        std::vector<uint32_t> pixels(Side * Side);
        glReadPixels(0, 0, Side, Side, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    }
    /// The red part, counted from the upper left corner.
    unsigned Red(int x, int y) const { return Pixels()[static_cast<size_t>((Side - 1 - y) * Side + x)] & 255; }
    void Clear() const {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
};

}  // namespace

TEST_CASE("a plate has sharp sides and a smooth cut") {
    Screen screen;
    screen.painter.Shape(Plate({4.2f, 4, 24, 24}, Corners::BottomRight, 8), Color(1, 1, 1));
    screen.Clear();
    screen.device.Draw(screen.list, Side, Side);
    CHECK(screen.Red(7, 30) == 0);
    CHECK(screen.Red(8, 30) == 255);
    CHECK(screen.Red(30, 55) == 255);
    CHECK(screen.Red(30, 56) == 0);
    CHECK(screen.Red(47, 47) == 255);  // 15 px from both sides of a corner that is cut by 16
    CHECK(screen.Red(48, 47) == doctest::Approx(128).epsilon(0.02));
    CHECK(screen.Red(48, 48) == 0);
    CHECK(glGetError() == GL_NO_ERROR);
}
