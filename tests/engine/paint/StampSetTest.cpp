#include <doctest/doctest.h>

#include "engine/paint/Drawing.h"
#include "engine/paint/StampSet.h"

using namespace engine;

namespace {

Drawing Square(float border = 0) {
    const std::vector<Vec2> half{{0, 0}, {4, 0}, {4, 8}, {0, 8}};
    return {.name = "half", .size = {8, 8}, .border = border, .polygons = {{0, Color(1, 0, 0), half}}};
}

uint32_t PixelAt(StampSet& stamps, const Stamp& stamp, int x, int y) {
    return stamps.Pixels().Row({stamp.x, stamp.y}, y)[x];
}

}  // namespace

TEST_CASE("drawings are made at the size in which they show") {
    StampSet stamps;
    const Stamp stamp = stamps.Of(Square(), 15, 15, 1);
    CHECK(PixelAt(stamps, stamp, 6, 14) == 0xFF0000FF);
    CHECK(PixelAt(stamps, stamp, 7, 0) == 0x7F00007F);  // half covered; the colour carries its opacity
    CHECK(PixelAt(stamps, stamp, 8, 7) == 0);
    CHECK(stamps.Of(Square(), 15, 15, 1).x == stamp.x);
}

TEST_CASE("a border keeps its width while the middle is stretched") {
    StampSet stamps;
    const Stamp stamp = stamps.Of(Square(4), 40, 20, 2);
    CHECK(PixelAt(stamps, stamp, 7, 10) == 0xFF0000FF);
    CHECK(PixelAt(stamps, stamp, 8, 10) == 0);
}

TEST_CASE("stamps of former sizes are thrown away, those that a frame needs are not") {
    StampSet stamps;
    const auto paintFrame = [&](int count, int size) {
        stamps.StartFrame();
        for (int i = 0; i < count; ++i) stamps.Of(Square(), size, size + i, 1);
    };
    for (int size = 201; stamps.Edition() == 0 && size < 300; ++size) paintFrame(40, size);
    CHECK(stamps.Edition() == 1);
    for (int frame = 0; frame < 5; ++frame) paintFrame(6, 1500);  // more than fits at first
    CHECK(stamps.Edition() <= 2);
}
