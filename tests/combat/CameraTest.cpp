#include <doctest/doctest.h>

#include "combat/camera/CameraFocusParameters.h"
#include "engine/input/Input.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"
#include "tests/combat/CameraCases.h"

using namespace Vontra;
using doctest::Approx;

namespace {

struct City : Game {
    City() {
        Get<IGameModeManager>().RunGameMode("Playground");
        Get<ICanvasManager>().OpenSceneView();
        Run(1);
    }
};

struct Cameras : City {
    CameraRun run{world};
    float Heading() const { return run.camera.GetGameCameraRotation().EulerAngles().y; }
};

const CameraCase& CaseCalled(const std::string& name) {
    static const std::vector<CameraCase> all = CameraCases::All();
    return *std::find_if(all.begin(), all.end(), [&](const CameraCase& each) { return each.name == name; });
}

}  // namespace

TEST_CASE_FIXTURE(Cameras, "every camera is steady and keeps its target in sight") {
    for (const CameraCase& each : CameraCases::All()) {
        CAPTURE(std::string(each.name));
        run.Play(each, 60);
        CHECK(run.largestJolt < 0.06f);
        CHECK(run.largestTurnJolt < 0.5f);
        CHECK(run.longestHidden == 0);
    }
}

TEST_CASE_FIXTURE(Cameras, "nothing comes between camera and player wherever he stands") {
    run.Start(CaseCalled("stands"));
    CHECK(run.HiddenAtRandomPlaces(500) == 0);
}

TEST_CASE_FIXTURE(Cameras, "who has been thrown against a wall is seen from as far as anywhere else") {
    const auto distanceOfCamera = [&](float fromWall) {
        const Guided::Place place{{-13.2f + fromWall, 0.4f, -30}, {}};
        run.Play({"lies", [=](float) { return place; }, 2, {}, CameraBehaviourNames::ThirdPersonCameraName, "Ragdoll"},
                 60);
        return run.path.back().Length();
    };
    CHECK(distanceOfCamera(0.1f) > 0.8f * distanceOfCamera(2));
}

TEST_CASE_FIXTURE(Cameras, "with his back to a wall he is seen over his shoulder, not from within") {
    for (const char* const name : {"back to a wall, looking round", "along a wall, looking round"}) {
        CAPTURE(std::string(name));
        float nearest = 1e9f;
        run.Play(CaseCalled(name), 60,
                 [&](float) { nearest = std::fmin(nearest, Distance(run.CameraSeen().origin, run.Head())); });
        CHECK(nearest > 0.25f);
    }
    const auto besideHim = [&](bool aims) {
        const Guided::Place place{{-12.85f, 0.15f, -35}, Quat::Euler(0, 90, 0)};
        run.Play({"back to a wall", [=](float) { return place; }, 2, [=](CameraRun& each, float) { each.Aim(aims); }},
                 60);
        return std::fabs(run.path.back().z);
    };
    const float standing = besideHim(false);
    CHECK(besideHim(true) < standing + 0.06f);  // farther aside, only his gun would be left in the picture
}

TEST_CASE_FIXTURE(Cameras, "the camera stands beside a large vehicle out of which he has got, not in it") {
    const Model& model = world.Get<Graphics>().GetModels().Get("bus");
    Object& bus = run.scene.Create("Bus");
    bus.SetLayer(8);
    bus.Pose().SetPosition(CameraRun::Origin + Vec3(2, 0, -30));
    AddColliders(bus, model);
    const Vec3 door(2 + model.SolidBounds().Low().x - 0.6f, 0, -28);
    run.Play({"gets out", [=](float) { return Guided::Place{door, {}}; }, 1}, 60);
    CHECK(!world.Get<Physics>().TouchesAny(Sphere{run.CameraSeen().origin, 0.2f}, {LayerMask{8}}));
}

TEST_CASE_FIXTURE(City, "the same way of the mouse makes the same turn at any frame rate, on foot and in a car") {
    auto& camera = SceneContext::Instance(world).GetBean<ICameraManager>();
    const auto turnBy = [&](std::vector<float> frames) {  // 1,000 px in uneven strokes, s a frame
        const float before = camera.GetGameCameraRotation().EulerAngles().y;
        constexpr int Strokes = 40;
        for (int i = 0; i < Strokes; ++i) {
            world.Get<Input>().Push({.kind = InputEvent::Kind::MouseMove, .amount = {i % 2 ? 40.0f : 10.0f, 0}});
            world.RunFrame(frames[i % frames.size()]);
        }
        for (int i = 0; i < 5; ++i) world.RunFrame(0.02f);
        return DeltaAngle(before, camera.GetGameCameraRotation().EulerAngles().y);
    };
    for (const char* const mode :
         {CameraBehaviourNames::ThirdPersonCameraName, CameraBehaviourNames::ThirdPersonCarCameraName}) {
        CAPTURE(mode);
        camera.SetMode(mode);
        Run(1);
        for (const auto& frames : {std::vector{1 / 30.0f}, {1 / 60.0f}, {1 / 144.0f}, {0.01f, 0.03f, 0.007f}}) {
            CHECK(turnBy(frames) == Approx(60).epsilon(0.02));
        }
        const float before = camera.GetGameCameraForward().y;
        world.Get<Input>().Push({.kind = InputEvent::Kind::MouseMove, .amount = {0, 100}});
        for (int i = 0; i < 5; ++i) world.RunFrame(0.02f);
        CHECK(camera.GetGameCameraForward().y > before + 0.05f);
    }
}

TEST_CASE_FIXTURE(City, "a gamepad turns the view more slowly while the crosshair rests on somebody") {
    const auto& mission = SceneContext::Instance(world);
    const auto& camera = mission.GetBean<ICameraManager>();
    const auto turn = [&] {  // degrees
        const float before = camera.GetGameCameraRotation().EulerAngles().y;
        for (const float aside : {0.35f, 0.0f}) {
            world.Get<Input>().Push(
                {.kind = InputEvent::Kind::Stick, .pad = 1, .stick = PadStick::Right, .amount = {aside, 0}});
            Run(0.1f);
        }
        return DeltaAngle(before, camera.GetGameCameraRotation().EulerAngles().y);
    };
    world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = Key::PadGuide, .pad = 1});
    const float freely = turn();
    REQUIRE(freely > 0.3f);
    const Vec3 ahead = camera.GetGameCameraPosition() + camera.GetGameCameraForward() * 8;
    auto& pedestrians = mission.GetBean<IPedestrianManager>();
    const int somebody = pedestrians.SpawnGuardNPCOnPoint("NPC/Home/Lvl-1", {ahead.x, 0, ahead.z}, {});
    SUBCASE("who stands at his post") {}
    SUBCASE("who thinks") { pedestrians.HandOver(somebody); }
    Run(0.1f);
    REQUIRE(camera.GetCameraFocus(100).HittedId == somebody);
    CHECK(turn() < freely * 0.8f);
}

TEST_CASE_FIXTURE(Cameras, "one camera glides into the next, and a dialog cuts in and out of the same picture") {
    const CameraCase& walk = CaseCalled("walks");
    run.Play(walk, 60);
    run.Begin(walk.way);
    run.Run(0.5f, 60);
    run.camera.SetMode(CameraBehaviourNames::ThirdPersonVehicleWithGunCameraName);
    run.Run(1, 60);
    CHECK(run.largestJolt < 0.15f);

    run.Start(CaseCalled("stands"));
    run.Run(1, 60);
    const Vec3 before = run.camera.GetGameCameraPosition();
    const float heading = Heading();
    run.camera.SetMode(CameraBehaviourNames::DialogCameraName);
    run.Run(0.5f, 60);
    CHECK(std::fabs(DeltaAngle(heading, Heading())) > 150);  // his face
    run.camera.SetMode(CameraBehaviourNames::ThirdPersonCameraName);
    run.Frame(1 / 60.0f);
    CHECK(Distance(run.camera.GetGameCameraPosition(), before) < 0.01f);
}

TEST_CASE_FIXTURE(Cameras, "the game can take a look for the player") {
    run.Start(CaseCalled("stands"));
    run.Run(0.2f, 60);
    const auto look = [&](float transfer, bool returns) {
        run.camera.FocusOnTarget({.TargetDirection = Quat::Euler(0, Heading() + 90, 0) * Vec3::Forward(),
                                  .TransferTime = transfer,
                                  .FocusTime = 1,
                                  .ReturnDirectionAfterFocus = returns});
    };
    float start = Heading();
    look(1, true);
    run.Look({500, 0});  // that has to wait
    run.Run(0.5f, 60);
    CHECK(DeltaAngle(start, Heading()) == Approx(45).epsilon(0.05));
    run.Run(0.7f, 60);
    CHECK(DeltaAngle(start, Heading()) == Approx(90).epsilon(0.01));
    run.Look({});
    run.Run(2, 60);
    CHECK(DeltaAngle(start, Heading()) == Approx(0).epsilon(0.01).scale(90));

    look(0, false);
    run.Frame(1 / 60.0f);
    CHECK(DeltaAngle(start, Heading()) == Approx(90).epsilon(0.01));

    start = Heading();
    run.camera.SetFollowTarget(&run.target, true);  // the picture lags behind for a second
    run.camera.FocusOnTarget(
        {.TargetDirection = Quat::Euler(0, start + 90, 0) * Vec3::Forward(), .TransferTime = 0.3f, .FocusTime = 0.1f});
    run.Run(1.5f, 60);
    CHECK(DeltaAngle(start, Heading()) == Approx(90).epsilon(0.01));
}

TEST_CASE_FIXTURE(Cameras, "a shot goes through the crosshair, wherever that is") {
    run.Start(CaseCalled("stands"));
    run.Run(0.2f, 60);
    for (const Vec2 crosshair : {Vec2(0.5f, 0.3f), Vec2(0.3f, 0.2f), Vec2(0.8f, 0.1f)}) {
        run.camera.SetCrosshairPosition(crosshair);
        const CameraRayResult focus = run.camera.GetCameraFocus(100);
        REQUIRE(focus.GotObject);
        const Vec3 seen = run.camera.WorldToViewportPoint(focus.Point);
        CHECK(Distance(Vec2(seen.x, seen.y), crosshair) < 1e-4f);
    }
}

TEST_CASE_FIXTURE(Cameras, "a camera whose target is gone stays until it gets another one") {
    run.Start(CaseCalled("runs"));
    run.Run(1, 60);
    const Vec3 last = run.camera.GetGameCameraPosition();
    run.target.Destroy();
    Run(0.5f);
    CHECK(run.camera.GetGameCameraPosition() == last);
    CHECK(run.camera.GetFollowTarget() == nullptr);
    run.camera.SetMode(CameraBehaviourNames::ThirdPersonCarCameraName);
    run.camera.SetFollowTarget(&run.obstacles, true);
    Run(2);
    CHECK(Distance(run.camera.GetGameCameraPosition(), run.obstacles.Pose().Position()) < 8);
}
