#include <doctest/doctest.h>

#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "tests/engine/ui/UiFixture.h"
#include "tests/stage/PlayerList.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "a list of 500 rows is scrolled, dragged, clicked and searched") {
    files.Mount(TEST_DATA "/../stage");
    world.GetTemplates().Get("PlayerList").Copy(canvas);
    ScreenProbe probe(world);
    const auto run = [&](int frames = 1) {
        while (frames-- > 0) world.RunFrame(1 / 60.0f);
    };
    const auto place = [&](const std::string& path) {
        const Rect rect = probe.Pixels(path);
        return std::to_string(RoundToInt(rect.x)) + " " + std::to_string(RoundToInt(rect.y));
    };
    run(2);
    CHECK(probe.Text("Count") == "500");
    CHECK(probe.Text("Row499/Score") == "4990");
    CHECK(probe.Pixels("Content") == Rect{32, 624.0f - 35992, 800, 35992});
    CHECK(place("Row0") == "32 560");

    input.Push({.kind = InputEvent::Kind::MouseMove, .position = {100, 300}});
    input.Push({.kind = InputEvent::Kind::Wheel, .amount = {0, -2}});
    run();
    CHECK(place("Row0") == "32 752");
    CHECK_THROWS(probe.Click("Row0"));  // it is cut off
    probe.Click("Row5");
    run();
    CHECK(FindComponent<Panel>(*FindShown(world, "Row5"))->IsChosen());

    probe.Press(0, {100, 300});
    probe.Move(0, {100, 350});
    probe.Release(0, {100, 400});
    run();
    CHECK(place("Row0") == "32 802");  // from where the drag began
    CHECK_FALSE(FindComponent<Panel>(*FindShown(world, "Row6"))->IsChosen());
    run(200);

    probe.Click("Search");
    probe.Type("49");
    run();
    CHECK(probe.Text("Search") == "49");
    CHECK(probe.Text("Count") == "5");
    CHECK(place("Row49") == "32 560");
    CHECK(place("Row149") == "32 488");

    probe.Click("Order");
    run();
    CHECK(probe.IsShown("Blocker"));
    probe.Click("By score");
    run();
    CHECK_FALSE(probe.IsShown("Blocker"));
    CHECK(probe.Text("Order") == "By score");
    CHECK(place("Row449") == "32 560");

    probe.Click("Sound");
    probe.Press(1, probe.Pixels("Volume").Center());
    run();
    CHECK(probe.GetColor("Count") == Color(1, 0, 0));
    CHECK(probe.Fill("Volume") == 0.5f);
}
