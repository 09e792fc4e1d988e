#include "engine/ui/testing/ScreenProbe.h"
#include "quests/minigames/atm/ATMSettings.h"
#include "quests/minigames/atm/IATMHackingActor.h"
#include "quests/minigames/atm/IATMHackingUIController.h"
#include "quests/minigames/atm/IATMHackingView.h"
#include "quests/minigames/treadmill/TreadmillSettings.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "tests/ManagerTest.h"
#include "tests/player/Playground.h"
#include "tests/services/panelmanager/FakeView.h"

using namespace Vontra;

namespace {

struct Screen : FakeView<IATMHackingView> {
    Vec2 handle, start;
    float Width() const override { return 100; }
    float Height() const override { return 100; }
    void SetTime(int) override {}
    void CreateGraphicScheme(const std::vector<Vec2>&, float) override {}
    void ClearGraphicScheme() override {}
    Vec2 GetHandlePosition() const override { return handle; }
    void SetStartHandlePosition(Vec2 position) override { start = position; }
    void ResetPosition() override { handle = start; }
};

}  // namespace

TEST_CASE("quick taps count more, and the best threshold holds wherever it stands") {
    TreadmillSettings settings;
    CHECK(settings.GetMultiply(100) == 1);
    CHECK(settings.GetCeilIndexMultiplay(1) == 0);
    settings.multiplyThresholds = {{2, 2}, {4, 3}};
    struct Case {
        float taps;
        int factor, effect;
    };
    for (const Case& each : {Case{2, 1, 0}, {3, 2, 1}, {5, 3, 2}}) {
        CAPTURE(each.taps);
        CHECK(settings.GetMultiply(each.taps) == each.factor);
        CHECK(settings.GetCeilIndexMultiplay(each.factor) == each.effect);
    }
}

TEST_CASE("the handle has to stay on the line all the way") {
    Screen screen;
    TestContext test(screen);
    auto& line = test.Start<IATMHackingUIController>();
    line.SetCriticalDistance(10);
    line.SetScheme({{0, 0}, {0, 100}, {100, 100}});
    const auto moveTo = [&](Vec2 place) {
        screen.handle = place;
        return line.CheckDistance();
    };
    CHECK(moveTo({10, 50}));
    CHECK(moveTo({0, 108}));  // round the corner
    CHECK(moveTo({85, 100}));
    CHECK_FALSE(line.CheckDestination());
    CHECK(moveTo({95, 100}));
    CHECK(line.CheckDestination());
    CHECK_FALSE(moveTo({103, 100}));  // past the end
    line.ResetScheme();
    CHECK(screen.handle == Vec2());
    CHECK(moveTo({0, 50}));
    CHECK_FALSE(moveTo({50, 100}));  // across the corner, from line to line
}

TEST_CASE("a finger that takes the handle draws it along, and lets it slip when it leaves") {
    PlayedGame game("Playground");
    game.Get<ICanvasManager>().OpenSceneView();
    auto& view = game.Bean<IATMHackingView>();
    view.OpenExample();
    game.Run(1);
    ScreenProbe screen(game.world);
    const Vec2 start = view.GetHandlePosition(), finger = screen.Pixels("MovableHandle").Center();
    screen.Press(1, finger);
    game.Run(0.1f);
    screen.Move(1, finger + Vec2(0, 60));
    game.Run(0.1f);
    CHECK(view.GetHandlePosition().y > start.y + 30);
    screen.Release(1, finger + Vec2(0, 60));
    game.Run(0.1f);
    CHECK(view.GetHandlePosition() == start);
}
