#include <doctest/doctest.h>

#include "engine/ui/CanvasGroup.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "parts of a screen come from their edges, each time anew, and rest where they belong") {
    Object& title = Make("{rect: [100, 100, 50, 50], SlideIn: 'Right'}");
    Object& list = Make("{rect: [100, 200, 50, 50], SlideIn: {from: 'Top', delay: 0.1}}");
    const auto run = [&](int frames) {
        while (frames-- > 0) world.RunFrame(1 / 60.0f);
    };
    const auto alpha = [](Object& object) { return FindComponent<CanvasGroup>(object)->Alpha(); };
    for (int i = 0; i < 2; ++i) {
        CHECK(alpha(title) == 0);
        CHECK(Pixels(RectOf(title)) == "124 570 50 50");
        CHECK(Pixels(RectOf(list)) == "100 494 50 50");
        run(5);
        CHECK(alpha(title) > 0.5f);
        CHECK(alpha(list) == 0);
        if (i == 0) {  // hidden on its way
            title.SetActive(false);
            list.SetActive(false);
            title.SetActive(true);
            list.SetActive(true);
        }
    }
    run(20);
    CHECK(alpha(list) == 1);
    CHECK(Pixels(RectOf(title)) == "100 570 50 50");
    CHECK(Pixels(RectOf(list)) == "100 470 50 50");
}
