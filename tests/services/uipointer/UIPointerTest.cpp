#include <doctest/doctest.h>

#include "engine/ui/testing/ScreenProbe.h"
#include "services/uipointer/IUIPointerManager.h"
#include "tests/Game.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "arrows lead from one point of a screen to another, also while the game waits") {
    auto& pointers = Get<IUIPointerManager>();
    const ScreenProbe screen(world);
    const Object& canvas = *world.GetScenes().Permanent().Find("MenuCanvas");
    const auto show = [&] {
        pointers.ShowPointer(UIPointerType::TripleArrow, canvas.Pose(), canvas.Pose().ToWorld().Point({-100, 0, 0}),
                             canvas.Pose().ToWorld().Point({100, 0, 0}));
    };
    const auto place = [&](const char* arrow) { return screen.Pixels(arrow).Center().x - 640; };
    CHECK_FALSE(screen.IsShown("Pointers"));
    world.GetTime().SetScale(0);
    show();
    Run(0.1f);
    CHECK(place("First") == doctest::Approx(-87).epsilon(0.03));
    CHECK(screen.Alpha("First") < 1);
    CHECK_FALSE(screen.IsShown("Second"));
    Run(0.8f);
    CHECK(place("First") > place("Second") + 20);
    CHECK(place("Second") > place("Third") + 20);
    CHECK(screen.Alpha("First") == 1);
    show();
    Run(0.1f);
    CHECK_FALSE(screen.IsShown("Second"));  // it begins anew
    Run(2);
    CHECK_FALSE(screen.IsShown("Pointers"));
}
