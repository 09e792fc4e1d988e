#include <doctest/doctest.h>

#include "core/Manager.h"
#include "engine/objects/FindShown.h"
#include "movement/selfie/ISelfieStickPlayerActor.h"
#include "movement/selfie/ScreenshotHelper.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "tests/TestContext.h"
#include "tests/player/Playground.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "ui/hud/ICommonGameView.h"

using namespace Vontra;

namespace {

struct Camera : Photographer, SystemClock, Gallery {
    TestFolder folder;
    bool isAllowed = true;

    void TakePicture(Action<void(const Picture&)> answer) override { answer({1, 1, {1, 2, 3, 255}}); }
    DateTime UtcNow() const override { return {2030, 5, 1, 12}; }
    double Uptime() const override { return 0; }
    bool IsAllowed() const override { return false; }
    bool RequestPermission() override { return isAllowed; }
    std::string AlbumFolder(const std::string&) override { return folder.path; }
    void Announce(const std::string&) override {}
};

class ITourist : public virtual IBean {
public:
    virtual void TakePicture() = 0;
};
class Tourist final : public Component, public virtual ITourist {
    COMPONENT()
    Zan::Mission::Actor::SelfieStickActor::ScreenshotHelper helper;
    void TakePicture() override { helper.CaptureScreenshot(); }
};

/// He holds the stick before him.
struct Filming : Playground {
    ICanvasManager& canvases = Get<ICanvasManager>();

    Filming() {
        canvases.OpenSceneView();
        Put({20, 0.1f, 20});
        Run(0.5f);
        Press(InputType::SelfieStick);
        Run(0.5f);
    }
};

}  // namespace

TEST_CASE("pictures of the same second are all kept, once he allows it") {
    Camera camera;
    TestContext test(camera);
    auto& tourist = test.Start<ITourist>();
    camera.isAllowed = false;
    tourist.TakePicture();
    CHECK(camera.folder.CountFiles() == 0);
    camera.isAllowed = true;
    for (int i = 0; i < 3; ++i) tourist.TakePicture();
    CHECK(camera.folder.CountFiles() == 3);
}

TEST_CASE_FIXTURE(Playground, "the game stands still for a picture, and goes on whatever ends it") {
    auto& pause = Get<ITimeScaleManager>();
    Put({20, 0.1f, 20});
    Run(0.5f);
    Press(InputType::SelfieStick);
    REQUIRE(Does<ISelfieStickPlayerActor>());
    Press(InputType::DoSelfie);
    CHECK(pause.IsPause());
    Press(InputType::DoSelfie, 0);
    Press(InputType::SelfieStick, 0);  // any change of it ends the mode
    CHECK(Does<IDefaultPlayerActor>());
    CHECK_FALSE(pause.IsPause());
}

TEST_CASE_FIXTURE(Filming, "who films himself has no HUD over his picture, whatever he comes back from") {
    canvases.OpenGlobalView(GlobalView::Menu);
    Run(0.1f);
    canvases.OpenSceneView();
    CHECK_FALSE(Bean<ICommonGameView>().IsActive());
    Press(InputType::SelfieStick, 0);
    CHECK(Bean<ICommonGameView>().IsActive());
}

TEST_CASE_FIXTURE(Filming, "who goes to the menu while his picture is taken can put the stick away afterwards") {
    float inMenu = 0;  // s
    SUBCASE("longer than a picture takes") { inMenu = 1; }
    SUBCASE("for a moment") { inMenu = 0.1f; }
    Press(InputType::DoSelfie);
    Run(0.1f);
    canvases.OpenGlobalView(GlobalView::Menu);
    Run(inMenu);
    canvases.OpenSceneView();
    Run(1);
    CHECK(FindShown(world, "SelfieControls/Leave"));
}

TEST_CASE_FIXTURE(Playground, "after a selfie beside a car he can get into it") {
    Get<ICanvasManager>().OpenSceneView();
    Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {}, {20, 0.1f, 20}, {});
    Put({18.4f, 0.1f, 20});
    Run(1);
    REQUIRE(FindShown(world, "StreetControls/Interact"));
    Press(InputType::SelfieStick);
    Run(0.5f);
    Press(InputType::SelfieStick, 0);
    Run(0.5f);
    CHECK(FindShown(world, "StreetControls/Interact"));
    Press(InputType::Interact);
    CHECK(Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle());
}
