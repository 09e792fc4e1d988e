#include <doctest/doctest.h>

#include <algorithm>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/Scene.h"
#include "engine/physics/BoxCollider.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "tests/player/Playground.h"
#include "tests/vehicles/TestDrive.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "vehicles/getout/SimpleVehicleGetOutHelper.h"
#include "vehicles/vehicle/VehicleSit.h"

using namespace Vontra;

TEST_CASE("one gets out where there is room: at a door, else behind, before or on top of it") {
    TestDrive drive("Vehicle/CarMedium/1");
    SimpleVehicleGetOutHelper helper(LayerMask::Visible());
    helper.Init(*drive.presenter, drive.info->vehicleDimensions);
    const auto exit = [&] {
        return drive.presenter->GetRootGameObject().Pose().PointToLocal(helper.GetExitPositionFromVehicle());
    };
    const auto door = [&](int seat) {
        return drive.presenter->GetRootGameObject().Pose().PointToLocal(
            drive.presenter->GetSeats()[seat].openPosition->Pose().Position());
    };
    CHECK(Distance(exit(), door(0)) < 0.01f);
    drive.AddBox({-1.5f, 1, 0}, {0.4f, 2, 4});
    CHECK(Distance(exit(), door(1)) < 0.01f);
    drive.AddBox({1.5f, 1, 0}, {0.4f, 2, 4});
    CHECK(exit().z < -2);
    drive.AddBox({0, 1, -2.9f}, {4, 2, 1});
    CHECK(exit().z > 2);
    drive.AddBox({0, 1, 2.9f}, {4, 2, 1});
    CHECK(exit().y > 1.2f);
}

TEST_CASE("who goes to the menu as he sits down in a car finds its controls afterwards") {
    PlayedGame game("Playground");
    auto& canvases = game.Get<ICanvasManager>();
    canvases.OpenSceneView();
    const int car = game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {}, {40, 0.1f, 76}, {});
    game.Run(1);
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
    for (const auto kind : {InputEvent::Kind::KeyDown, InputEvent::Kind::KeyUp})
        game.world.Get<Input>().Push({.kind = kind, .key = Key::Escape});
    game.Run(0.1f);
    REQUIRE(canvases.IsInGlobalView());
    canvases.OpenSceneView();
    game.Run(0.1f);
    CHECK(FindShown(game.world, "CarControls/InteractButton"));
}

TEST_CASE("whoever is put into a car far away sees at once where he drives") {
    PlayedGame game("Playground");
    game.Get<ICanvasManager>().OpenSceneView();
    const Vec3 place(40, 0.1f, 76);
    const int car =
        game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {}, place, Quat::Euler(0, 90, 0));
    game.Put(place - Vec3(0, 0, 50), 180);
    game.Run(1);
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
    const auto& camera = game.Bean<ICameraManager>();
    CHECK(Distance(camera.GetGameCameraPosition(), place) < 10);
    CHECK(camera.GetGameCameraForward().x > 0.9f);
}

TEST_CASE("who looks at somebody while he gets out of a car isn't turned away from him") {
    PlayedGame game("Playground");
    game.Get<ICanvasManager>().OpenSceneView();
    const int car = game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {}, {40, 0.1f, 76}, {});
    game.Run(1);
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
    game.Run(0.5f);
    auto& camera = game.Bean<ICameraManager>();
    camera.FocusOnTarget({.TargetDirection = {-1, -0.1f, 1}});
    game.Run(0.1f);
    game.Tap(InputType::Interact);
    game.Run(0.5f);
    game.Press(InputType::Horizontal, 0.001f);
    game.Run(1.5f);
    CHECK(game.Does<IDefaultPlayerActor>());
    CHECK(camera.GetGameCameraForward().x < -0.5f);
}

TEST_CASE("he gets on a bicycle from either side, and it stands still meanwhile") {
    PlayedGame game("Playground");
    const Vec3 place(40, 0.1f, 76);
    game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/Moto/Bicycle_1", {}, place, {});
    float side = 1;
    SUBCASE("from the right") {}
    SUBCASE("from the left") { side = -1; }
    game.Put(place + Vec3(1.3f * side, 0, 0), -90 * side);
    game.Run(1);
    game.Tap(InputType::Interact);
    game.Run(4);
    REQUIRE(game.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle());
    const Transform& rider = game.Player().GetCurrentPlayerPresenter().GetTransform().Pose();
    CHECK(rider.Forward().z > 0.98f);
    CHECK((rider.Position() - place).Flat().Length() < 0.5f);
}

TEST_CASE("he is soon at the wheel of a bus, on whichever side he stands and whatever shuts its door there") {
    PlayedGame game("Playground");
    auto& cars = game.Bean<ISmartCarManager>();
    const Vec3 place(40, 0.1f, 76);
    cars.SpawnSmartCar("Vehicle/CarReserved/Bus_1", {}, place, {});
    float side = 1;
    SUBCASE("on the right") {}
    SUBCASE("on the left") { side = -1; }
    SUBCASE("on the right, behind a van") {
        cars.SpawnSmartCar("Vehicle/CarReserved/Van_1", {}, place + Vec3(2.6f, 0, 5), {});
    }
    game.Put(place + Vec3(2.3f * side, 0, 0), -90 * side);
    game.Run(1);
    game.Tap(InputType::Interact);
    game.Run(3.5f);
    CHECK(dynamic_cast<ICarPlayerActor*>(game.Bean<ICurrentActorProcessor>().GetCurrentActor()));
}

TEST_CASE("with a wall on his left he gets off a bicycle to the right") {
    PlayedGame game("Playground");
    const Vec3 place(40, 0.1f, 76);
    const int bicycle = game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/Moto/Bicycle_1", {}, place, {});
    game.Run(1);
    game.Bean<IDefaultPlayerActor>().ForceSitInCar(bicycle);
    game.Run(1);
    Object& wall = game.world.GetScenes().Active().Create("Wall");
    wall.Pose().SetPosition(game.Player().GetPlayerPosition() - Vec3(0.9f, 0, 0));
    wall.Add<BoxCollider>().SetSize({0.4f, 4, 4});
    game.Tap(InputType::Interact);
    game.Run(3);
    CHECK(game.Does<IDefaultPlayerActor>());
    const Vec3 beside = game.Player().GetPlayerPosition() - place;
    CHECK(beside.x > 0.3f);
    CHECK(std::fabs(beside.z) < 0.5f);
}

TEST_CASE("who dies on his way out of a car, or into it, falls beside his door") {
    PlayedGame game("Playground");
    const Vec3 place(40, 0.1f, 76);
    const int car = game.Bean<ISmartCarManager>().SpawnSmartCar("Vehicle/CarMedium/1", {}, place, {});
    bool getsOut = true;
    float until = 0, side = -1;  // s, and that of his door: 1 is the passenger's
    SUBCASE("while the door opens") { until = 0.1f; }
    SUBCASE("half out of his seat") { until = 0.6f; }
    SUBCASE("half in it") { getsOut = false, until = 1.2f; }
    SUBCASE("half in it by the other door") { getsOut = false, until = 1.2f, side = 1; }
    if (getsOut) {
        game.Bean<IDefaultPlayerActor>().ForceSitInCar(car);
        game.Run(1);
        game.Tap(InputType::Interact);
    } else {
        game.Put(place + Vec3(1.5f * side, 0, 0.2f), -90 * side);
        game.Run(0.5f);
        game.Tap(InputType::Interact);
    }
    game.Run(until);
    REQUIRE(game.Bean<ICurrentActorProcessor>().GetCurrentActorWithVehicle());
    game.Player().CallDie();
    float nearest = 100, lowest = 100;
    for (int i = 0; i < 15; ++i) {
        game.Run(0.1f);
        const Vec3 fallen = game.Player().GetPlayerPosition() - place;
        nearest = std::min(nearest, fallen.x * side);
        lowest = std::min(lowest, fallen.y);
    }
    CHECK(nearest > 0.9f);
    CHECK(lowest > -0.2f);
}
