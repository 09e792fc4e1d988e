#include <doctest/doctest.h>

#include <string>

#include "engine/render/camera/View.h"

using namespace engine;

TEST_CASE("a view maps between world, viewport and screen") {
    View view;
    view.position = {10, 2, 0};
    view.rotation = Quat::Euler(0, 90, 0);  // along x
    view.fieldOfView = 90;
    view.width = 200;
    view.height = 100;

    struct Case {
        std::string what;
        float orthographicSize;
        Vec3 world, screen;
    };
    const Case cases[] = {
        {"ahead", 0, {15, 2, 0}, {100, 50, 5}},
        {"top edge", 0, {15, 7, 0}, {100, 100, 5}},
        {"right edge", 0, {15, 2, -10}, {200, 50, 5}},
        {"behind: mirrored, with a negative depth", 0, {5, 4.5f, 0}, {100, 25, -5}},
        {"flat picture, far", 20, {60, 12, 0}, {100, 75, 50}},
        {"flat picture, right edge", 20, {15, 2, -40}, {200, 50, 5}},
    };
    for (const Case& each : cases) {
        CAPTURE(each.what);
        view.orthographicSize = each.orthographicSize;
        CHECK(Distance(view.WorldToScreen(each.world), each.screen) < 1e-3f);
        CHECK(Distance(view.ScreenToWorld(each.screen), each.world) < 1e-3f);
        if (each.screen.z < 0) continue;
        const Ray ray = view.ScreenToRay({each.screen.x, each.screen.y});
        CHECK(Angle(ray.direction, each.world - ray.origin) < 0.1f);
        CHECK(Distance(ray.origin, view.position) >= view.nearPlane);
    }
}
