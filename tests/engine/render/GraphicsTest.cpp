#include "engine/render/Graphics.h"

#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/render/Camera.h"
#include "engine/render/ModelView.h"

using namespace engine;

TEST_CASE("what is shown follows its object, without a window") {
    const Files files(GAME_DATA);
    World world(files);
    Graphics& graphics = world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
    Object& object = world.GetScenes().Permanent().Create("Man");
    Object& head = world.GetScenes().Permanent().Create("Head", &object);
    ModelView& view = object.Add<ModelView>();
    view.SetModel("man");
    object.Pose().SetPosition({5, 0, 0});
    head.Pose().SetPosition({5, 3, 0});
    world.RunFrame(0.02f);

    CHECK(view.WorldBounds().Contains({5, 1, 0}));
    REQUIRE(graphics.GetStage().models.Size() == 1);
    const ModelInstance& shown = **graphics.GetStage().models.begin();
    CHECK(shown.Place().origin == Vec3(5, 0, 0));
    CHECK(shown.JointPlace(shown.GetModel().FindJoint("Head")).origin == Vec3(5, 3, 0));

    object.SetActive(false);
    CHECK(graphics.GetStage().models.Size() == 0);
    CHECK(view.WorldBounds().Contains({5, 1, 0}));
}

TEST_CASE("a camera answers for its object's pose and the screen's size") {
    const Files files(GAME_DATA);
    World world(files);
    world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
    Object& object = world.GetScenes().Permanent().Create("Camera");
    const Camera& camera = object.Add<Camera>();
    object.Pose().SetPosition({0, 0, -10});
    CHECK(Distance(camera.GetView().WorldToScreen({0, 0, 0}), {640, 360, 10}) < 1e-3f);
}
