#include <doctest/doctest.h>

#include "engine/ui/Button.h"
#include "engine/ui/ScreenProbe.h"
#include "engine/ui/Slider.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "a gamepad or the arrow keys go from control to control") {
    Make(R"({rect: "fill", Image: {}, children: [
        {name: "Back", rect: [32, 20, 48, 48], Panel: "plain", Button: {}},
        {name: "Off", rect: [32, 80, 48, 10], Panel: "plain", Button: {interactable: false}},
        {name: "List", rect: [32, 100, 400, 200], Mask: {}, ScrollRect: "./Content", children: [
            {name: "Content", rect: "TW 0 0 0 0", VerticalGroup: {gap: 8}, SizeFitter: {height: true}, children: [
                {name: "A", rect: [0, 0, 400, 80], Panel: "row", Button: {}}, {name: "B", rect: [0, 0, 400, 80], Panel: "row", Button: {}},
                {name: "C", rect: [0, 0, 400, 80], Panel: "row", Button: {}}]}]},
        {name: "Volume", rect: [500, 100, 200, 40], Slider: {max: 10, isWhole: true}, Bar: {hasThumb: true}}]})");
    std::string clicked;
    for (Button* button : ComponentsBelow<Button>(canvas)) {
        button->clicked.Listen(*button, [button, &clicked] { clicked += button->Owner().Name(); });
    }
    const auto press = [&](std::initializer_list<Key> keys) {
        for (const Key key : keys) {
            input.Push({.kind = InputEvent::Kind::KeyDown, .key = key});
            input.Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        }
        world.RunFrame(0.02f);
    };
    press({Key::Down, Key::Enter, Key::Down, Key::Enter, Key::PadDown, Key::PadDown, Key::PadA});
    CHECK(clicked == "BackAC");
    const ScreenProbe probe(world);
    CHECK(probe.Pixels("C").y == 720 - 300);  // scrolled into view
    press({Key::Up, Key::Up, Key::Right, Key::Right, Key::Right, Key::Left});
    CHECK(probe.Fill("Volume") == 0.1f);
    press({Key::Up, Key::Enter});
    CHECK(clicked == "BackACBack");
}
