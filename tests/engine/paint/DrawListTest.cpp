#include <doctest/doctest.h>

#include "engine/paint/DrawList.h"

using namespace engine;

namespace {

DrawList Square(float side, uint32_t texture = 0) {
    DrawList list;
    list.AddRect({0, 0}, {side, side}, {0, 0}, {1, 1}, 0x80FFFFFF, texture);
    return list;
}

Rect BoundsOf(const DrawList& list) {
    Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (const Quad& quad : list.Quads()) {
        for (const Vertex& corner : quad.corners) {
            low = {Min(low.x, corner.position.x), Min(low.y, corner.position.y)};
            high = {Max(high.x, corner.position.x), Max(high.y, corner.position.y)};
        }
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float AreaOf(const DrawList& list) {
    float twice = 0;
    for (const Quad& quad : list.Quads()) {
        for (int i = 0; i < 4; ++i) {
            const Vec2 a = quad.corners[i].position, b = quad.corners[(i + 1) % 4].position;
            twice += a.x * b.y - a.y * b.x;
        }
    }
    return twice / 2;
}

}  // namespace

TEST_CASE("a piece is cut where its list ends, its texture with it") {
    const Placement list = Placement{.transform = Transform2D::Move({10, 10})}.Clipped({0, 0, 50, 40});
    DrawList canvas;
    canvas.Append(Square(100), list.Clipped({20, -5, 100, 100}));
    CHECK(BoundsOf(canvas) == Rect{30, 10, 30, 40});
    const Vertex& corner = canvas.Quads()[0].corners[0];
    CHECK(corner.texel == (corner.position - Vec2(10, 10)) / 100);

    canvas.Append(Square(100), {.transform = Transform2D::Move({500, 0}), .clip = {0, 0, 400, 400}});
    CHECK(canvas.Quads().size() == 1);
}

TEST_CASE("turned pieces are cut to their visible part") {
    DrawList canvas;
    const Transform2D turned = Transform2D::Move({-5, -5}) * Transform2D::Turn(45, {5, 5});
    canvas.Append(Square(10), {.transform = turned, .clip = {0, -20, 20, 40}});
    CHECK(AreaOf(canvas) == doctest::Approx(50));
    canvas.Clear();
    canvas.Append(Square(10), {.transform = turned, .clip = {-5, -5, 10, 10}});
    CHECK(AreaOf(canvas) == doctest::Approx(100 - 4 * 2.0711f * 2.0711f).epsilon(0.001));
}

TEST_CASE("a group's opacity reaches its pieces, and one that is invisible costs nothing") {
    DrawList canvas;
    canvas.Append(Square(10), {.alpha = 0.5f});
    CHECK(canvas.Quads()[0].corners[0].color == 0x40FFFFFF);
    canvas.Append(Square(10), {.alpha = 0});
    CHECK(canvas.Quads().size() == 1);
}

TEST_CASE("pieces that show the same texture are drawn in one go") {
    DrawList canvas;
    for (const uint32_t texture : {0, 0, 7, 7, 0}) canvas.Append(Square(10, texture), {});
    REQUIRE(canvas.Batches().size() == 3);
    CHECK(canvas.Batches()[0].end == 2);
    CHECK(canvas.Batches()[1].texture == 7);
    CHECK(canvas.Batches()[2].end == 5);
}
