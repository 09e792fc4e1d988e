#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/render/Graphics.h"
#include "engine/render/camera/Camera.h"
#include "engine/ui/graphics/Text.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "places in data keep to their corner or edge on any screen") {
    const struct {
        const char *place, *at1280x720, *at1600x1200;  // the second is a canvas of 1280x960, a quarter larger
    } cases[] = {
        {"[32, 20, 48, 40]", "32 660 48 40", "40 1125 60 50"},
        {"'TR 24 24 320 56'", "936 640 320 56", "1170 1100 400 70"},
        {"'BL 24 16 100 50'", "24 16 100 50", "30 20 125 62"},
        {"'C 0 -190 168 96'", "556 502 168 96", "695 778 210 120"},
        {"'TW 10 8 30 96'", "10 616 1240 96", "12 1070 1550 120"},
        {"'LH 16 100 80 20'", "16 20 80 600", "20 25 100 1050"},
        {"'fill'", "0 0 1280 720", "0 0 1600 1200"},
        {"{anchorMin: [0.5, 0], anchorMax: [1, 0.5], size: [-10, 0]}", "645 0 630 360", "806 0 788 600"},
    };
    for (const auto& each : cases) {
        CAPTURE(each.place);
        widgets.SetScreenSize({1280, 720});
        Object& object = Make("{rect: " + std::string(each.place) + "}");
        CHECK(Pixels(RectOf(object)) == each.at1280x720);
        widgets.SetScreenSize({1600, 1200});
        CHECK(Pixels(RectOf(object)) == each.at1600x1200);
    }
    LogCapture log;
    for (const char* wrong : {"'TR 24 24 big'", "'TX 1 2 3 4'", "'TR 1 2 3 4 5'", "[1, 2, 3]"})
        Make("{rect: " + std::string(wrong) + "}");
    CHECK(log.Take().size() == 4);
}

TEST_CASE_FIXTURE(UiFixture, "the place of a widget and the pose of its object follow each other") {
    Object& panel = Make("{rect: 'BL 100 100 400 200', children: [{name: 'Sign', rect: 'TR 10 20 100 50'}]}");
    RectTransform& sign = RectOf(panel, "Sign");
    CHECK(sign.Pose().Position() == Vec3(490, 280, 0));

    sign.Pose().SetPosition({500, 250, 0});
    CHECK(sign.AnchoredPosition() == Vec2(0, -50));
    RectOf(panel).SetSizeDelta({500, 300});
    CHECK(sign.Pose().Position() == Vec3(600, 350, 0));

    sign.Owner().SetParent(&canvas, Keep::WorldPose);
    CHECK(sign.Pose().Position() == Vec3(600, 350, 0));
    widgets.SetScreenSize({1280 + 160, 720 + 90});  // it is still placed from the upper right corner
    CHECK(sign.Pose().Position() == Vec3(600 * 1.125f, 350 * 1.125f, 0));
    sign.Owner().SetParent(&panel, Keep::LocalPose);
    CHECK(sign.AnchoredPosition() == Vec2(600 - 1280, 350 - 720));

    Object& inactive = Make("{active: false, rect: 'BL 0 0 50 50', children: [{name: 'Dot', rect: 'TR 0 0 10 10'}]}");
    inactive.SetParent(&panel, Keep::WorldPose);
    inactive.Pose().SetLocalPosition({});
    CHECK(RectOf(inactive).AnchoredPosition() == Vec2());
    CHECK(Pixels(RectOf(inactive, "Dot")) == "158 158 11 11");
}

TEST_CASE_FIXTURE(UiFixture, "groups place their active children, and lay out only what changed") {
    struct Counter final : WidgetPart {
        COMPONENT()
    public:
        Vec2 FIELD(needs);
        int measured = 0;
        void Measure(Axis axis, Extent& extent) override {
            ++measured;
            extent.preferred = Along(axis, needs);
        }
    };
    Object& list = Make(
        R"({rect: [0, 0, 200, 0], VerticalGroup: {gap: 8, padding: [10, 5], widths: "Filling", heights: "Preferred"},
        SizeFitter: {height: true}, children: [
            {name: "A", rect: [0, 0, 50, 20]},
            {name: "B", HorizontalGroup: {gap: 4, widths: "Preferred", heights: "Preferred", align: [1, 0.5]}, children: [
                {name: "Icon", rect: [0, 0, 24, 24]}, {name: "Text", Counter: {needs: [60, 40]}}]},
            {name: "C", rect: [0, 0, 50, 30]}, {name: "Free", rect: "BL 1 2 3 4", LayoutElement: {ignored: true}}]})");
    const auto places = [&](std::initializer_list<const char*> names) {
        std::string all;
        for (const char* name : names) {
            const Vec3 at = RectOf(list).Pose().PointToLocal(RectOf(list, name).WorldCorners()[1]);
            const Vec2 size = RectOf(list, name).Size();
            for (const float number : {at.x, -at.y, size.x, size.y}) all += std::to_string(RoundToInt(number)) + " ";
            all += "| ";
        }
        return all;
    };
    CHECK(RectOf(list).Size() == Vec2(200, 5 + 20 + 8 + 40 + 8 + 30 + 5));
    CHECK(places({"A", "B", "B/Icon", "B/Text", "C", "Free"}) ==
          "10 5 180 20 | 10 33 180 40 | 102 41 24 24 | 130 33 60 40 | 10 81 180 30 | 1 110 3 4 | ");

    Counter& text = *FindComponent<Counter>(*list.Find("B/Text"));
    text.measured = 0;
    list.Find("A")->SetActive(false);
    list.Find("C")->SetSiblingIndex(0);
    CHECK(places({"C", "B"}) == "10 5 180 30 | 10 43 180 40 | ");
    Make("{rect: [0, 0, 5, 7]}", &list);
    CHECK(RectOf(list).Size().y == 5 + 30 + 8 + 40 + 8 + 7 + 5);
    CHECK(text.measured == 0);
    list.Find("B")->Destroy();
    CHECK(RectOf(list).Size().y == 5 + 30 + 8 + 7 + 5);
}

TEST_CASE_FIXTURE(UiFixture, "a tab makes room for an icon that it gets later") {
    Object& tabs = Make(
        R"({rect: [0, 0, 800, 48], HorizontalGroup: {widths: "Preferred"}, children: [
            {name: "Tab", rect: [0, 0, 200, 48], Panel: "plain", Text: "Achievements"}]})");
    Text& text = *FindComponent<Text>(*tabs.Find("Tab"));
    const float width = RectOf(tabs, "Tab").Size().x;
    text.SetIcon("icons/cash");
    CHECK(RectOf(tabs, "Tab").Size().x > width + 20);
    CHECK(text.Fits());
}

TEST_CASE_FIXTURE(UiFixture, "each row of a grid is aligned by itself") {
    Object& grid = Make(
        R"({rect: "BL 0 0 330 300", GridGroup: {cell: [100, 50], gap: [10, 10], align: [0.5, 0.5]}, children: [
            {name: "A", rect: "fill"}, {name: "B", rect: "fill"}, {name: "C", rect: "fill"}, {name: "D", rect: "fill"}]})");
    CHECK(Pixels(RectOf(grid, "A")) == "5 155 100 50");
    CHECK(Pixels(RectOf(grid, "D")) == "115 95 100 50");
    for (const char* name : {"B", "C", "D"}) grid.Find(name)->SetActive(false);
    CHECK(Pixels(RectOf(grid, "A")) == "115 125 100 50");
}

TEST_CASE_FIXTURE(UiFixture, "a window grows with its list up to a limit") {
    Object& window = Make(
        R"({rect: "T 0 0 400 0", VerticalGroup: {heights: "Preferred"}, SizeFitter: {height: true}, children: [
            {name: "Title", rect: [0, 0, 400, 40]},
            {name: "List", rect: [0, 0, 400, 0], LayoutElement: {longest: [0, 150]}, Mask: {}, ScrollRect: "./Rows", children: [
                {name: "Rows", rect: "TW 0 0 0 0", VerticalGroup: {}, SizeFitter: {height: true}}]}]})");
    Object& rows = *window.Find("List/Rows");
    for (const float height : {100.0f, 160.0f, 190.0f, 190.0f}) {
        Make("{rect: [0, 0, 400, 60]}", &rows);
        CHECK(RectOf(window).Size().y == height);
    }
    rows.Children()[0]->SetActive(false);
    rows.Children()[1]->SetActive(false);
    CHECK(RectOf(window).Size().y == 160);
}

TEST_CASE_FIXTURE(UiFixture, "a canvas before a camera has a place in the world and takes pointers all the same") {
    world.AddSystem<Graphics>(files, world.GetTime(), nullptr);
    Object& eye = world.GetScenes().Permanent().Create("Eye");
    Camera& camera = eye.Add<Camera>();
    camera.SetFieldOfView(90);
    eye.Pose().SetPose({10, 0, 0}, Quat::Euler(0, 90, 0));
    FindComponent<Canvas>(canvas)->SetCamera(camera);
    Object& button = Make("{rect: 'TR 0 0 128 72', Image: {}}");
    const auto corners = RectOf(button).WorldCorners();
    CHECK(Distance(corners[2], Vec3(110, 100, -100 * 16 / 9.0f)) < 1e-3f);
    CHECK(std::fabs(Distance(corners[1], corners[2]) - 200 * 16 / 90.0f) < 1e-3f);
    CHECK(widgets.Hit({1160, 650}) == &button);
    CHECK(widgets.Hit({1140, 650}) == nullptr);

    eye.Pose().SetPosition({0, 0, 5});
    world.RunFrame(0.02f);
    CHECK(Distance(RectOf(button).WorldCorners()[2], Vec3(100, 100, 5 - 100 * 16 / 9.0f)) < 1e-3f);
}

TEST_CASE_FIXTURE(UiFixture, "a group leaves alone what lies on its children, whether or not data gives them a place") {
    Object& group =
        Make(R"({rect: "BL 0 0 400 40", HorizontalGroup: {widths: "Filling", heights: "Filling"}, children: [
        {name: "Cash", Panel: "count", children: [{name: "Plus", rect: "R 8 0 24 24", Panel: "plain", Text: "+"}]},
        {name: "Gems", Panel: "count", children: [{name: "Plus", rect: "R 8 0 24 24", Panel: "plain", Text: "+"}]}]})");
    CHECK(Pixels(RectOf(group, "Cash/Plus")) == "168 8 24 24");
    CHECK(Pixels(RectOf(group, "Gems/Plus")) == "368 8 24 24");
}
