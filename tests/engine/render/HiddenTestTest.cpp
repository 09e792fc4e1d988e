#include <doctest/doctest.h>

#include <string>

#include "engine/render/camera/View.h"
#include "engine/render/parts/HiddenTest.h"

using namespace engine;

TEST_CASE("walls hide what is behind them, also where only both together do") {
    HiddenTest hidden;
    hidden.Start(View{});  // at the origin, along z
    const auto wall = [](Vec3 center) { return Matrix::From(center, {}); };
    hidden.Add(wall({-10, 0, 20}), {10, 10, 1});
    hidden.Add(wall({10, 0, 25}), {10, 10, 1});

    struct Case {
        std::string what;
        Vec3 center;
        float radius;
        bool isHidden;
    };
    const Case cases[] = {
        {"behind the left one", {-10, 0, 40}, 3, true}, {"across the seam", {0, 0, 60}, 3, true},
        {"before them", {-10, 0, 10}, 3, false},        {"looks over the upper edge", {-10, 20, 40}, 3, false},
        {"beside them", {40, 0, 50}, 3, false},         {"behind the camera", {0, 0, -40}, 3, false},
    };
    for (const Case& each : cases) {
        CAPTURE(each.what);
        CHECK(hidden.Hides(each.center, each.radius) == each.isHidden);
    }
}
