#include <doctest/doctest.h>

#include "engine/data/Files.h"
#include "engine/input/Input.h"
#include "engine/objects/World.h"
#include "engine/paint/PaintDevice.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/models/ModelView.h"
#include "engine/render/textures/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/WidgetPainter.h"
#include "engine/window/Window.h"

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

TEST_CASE("a body is drawn at its place of the moment, by a camera on it as well") {
    const Files files(GAME_DATA);
    World world(files);
    const Stage& stage = world.AddSystem<Graphics>(files, world.GetTime(), nullptr).GetStage();
    world.AddSystem<Physics>();
    Object& car = world.GetScenes().Permanent().Create("Car");
    car.Add<ModelView>().SetModel("sedan");
    world.GetScenes().Permanent().Create("Eye", &car).Add<Camera>();
    Body& body = car.Add<Body>();
    body.SetGravity(false);
    body.SetVelocity({0, 0, 30});
    world.RunFrame(0.1f);
    for (int i = 0; i < 20; ++i) {
        const float last = (*stage.models.begin())->Place().origin.z;
        world.RunFrame(1.0f / 60);
        const float now = (*stage.models.begin())->Place().origin.z;
        CHECK(now - last == doctest::Approx(0.5).epsilon(0.01));
        CHECK((*stage.cameras.begin())->view.position.z == doctest::Approx(now));
    }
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

TEST_CASE("a high window shows as much from side to side as one that is a little wider than high") {
    const Files files(GAME_DATA);
    Window window("test", {.width = 400, .height = 320}, Window::Display::None);
    World world(files);
    world.AddSystem<Graphics>(files, world.GetTime(), &window);
    const Camera& camera = world.GetScenes().Permanent().Create("Camera").Add<Camera>();
    const float across = camera.GetView().HalfExtent(10).x;
    window.SetSize(180, 320);
    CHECK(camera.GetView().HalfExtent(10).x == doctest::Approx(across));
}

TEST_CASE("a widget shows what a camera films") {
    Files files(GAME_DATA);
    Window window("test", {.width = 320, .height = 180}, Window::Display::None);
    window.SetWatched(true);
    World world(files);
    Input& input = world.AddSystem<Input>(world.GetTime());
    Widgets& widgets = world.AddSystem<Widgets>(world.GetTime(), input, files);
    widgets.SetScreenSize({320, 180});
    world.AddSystem<Graphics>(files, world.GetTime(), &window);
    const auto film = std::make_shared<const Texture>(40, 20);
    Scene& scene = world.GetScenes().Permanent();
    Camera& camera = scene.Create("Camera").Add<Camera>();
    camera.SetClear(ClearFlags::Color);
    camera.SetBackground({1, 0, 0});
    camera.SetTarget(film);
    CHECK(camera.GetView().width == 40);
    Object& canvas = scene.Create("Canvas");
    canvas.Add<Canvas>();
    Image& map = scene.Create("Map", &canvas).Add<Image>();
    map.GetRect().SetSizeDelta({200, 100});
    map.SetTexture(film);
    Image& unfilmed = scene.Create("Unfilmed", &canvas).Add<Image>();  // its texture is made while the window is drawn
    unfilmed.GetRect().SetSizeDelta({20, 20});
    unfilmed.GetRect().SetAnchoredPosition({-140, 60});
    unfilmed.SetTexture(std::make_shared<const Texture>(20, 20));
    world.RunFrame(0.02f);
    WidgetPainter painter(widgets);
    PaintDevice device(painter.Stamps().Pixels());
    device.Draw(painter.Paint(), window.Width(), window.Height());
    const Picture picture = window.TakePicture();
    CHECK(picture.At(160, 90)[0] == 255);
    CHECK(picture.At(160, 90)[1] == 0);
    CHECK(picture.At(10, 90)[0] != 255);
}
