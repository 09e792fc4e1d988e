/*
 * Joins, cuts, widens and divides areas and checks the results mostly by their size, which doesn't
 * depend on the order of corners. AreaOf adds up the trapezoids from Divide, whose sum has to
 * match the whole.
 */
#include <doctest/doctest.h>

#include "engine/math/Polygons.h"

using namespace engine;
using doctest::Approx;

namespace {

float AreaOf(const std::vector<Trapezoid>& pieces) {
    float sum = 0;
    for (const Trapezoid& piece : pieces) sum += piece.Area();
    return sum;
}

}  // namespace

TEST_CASE("areas are joined, cut and divided without losing any of them") {
    const Polygons square = Polygons::Rectangle({0, 0}, {10, 10}), corner = Polygons::Rectangle({5, 5}, {15, 15});
    // Both squares have 100 and share 25: 100 + 100 - 25 = 175.
    CHECK((square + corner).Area() == Approx(175));
    CHECK((square - corner).Area() == Approx(75));
    CHECK((square & corner).Area() == Approx(25));
    // One more on every side makes 12 * 12.
    CHECK(square.Wider(1).Area() == Approx(144));
    CHECK(Polygons::Line({{0, 0}, {20, 0}}, 4).Area() == Approx(80));

    const Polygons ring = square - Polygons::Rectangle({3, 3}, {7, 7});
    CHECK_FALSE(ring.Contains({5, 5}));
    CHECK(ring.Contains({1, 5}));
    // A hole doesn't split a piece, but a trapezoid can't have one, so dividing the ring takes
    // four.
    CHECK(ring.Pieces().size() == 1);
    CHECK(ring.Pieces()[0].Area() == Approx(84));
    CHECK(ring.Divide().size() == 4);
    CHECK(square.Divide().size() == 1);
    CHECK(square.Divide()[0].IsRectangle());

    const Polygons both = square + Polygons::Rectangle({20, 0}, {30, 10});
    CHECK(both.Pieces().size() == 2);
    // Slanted edges and inward corners make cuts that need rounding, hence the tolerance below.
    const Polygons star({{{0, 0}, {9, 4}, {20, 1}, {13, 9}, {17, 20}, {8, 12}, {-3, 15}, {4, 7}}});
    for (const Polygons& each : {ring, both, star, star.Wider(2, Polygons::Corners::Round), star - ring}) {
        CHECK(AreaOf(each.Divide()) == Approx(each.Area()).epsilon(0.001));
    }
}
