#include <doctest/doctest.h>

#include "engine/objects/Search.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selectable.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

/// Hears the back key if nobody else has taken it.
class BackListener final : public Component {
    COMPONENT()
    void OnFrame() override { hears |= GetWorld().Get<Widgets>().WasFreelyPressed(Key::Escape); }

public:
    bool hears = false;
};

struct FocusFixture : UiFixture {
    std::string clicked;

    Object& Show(const std::string& json5) {
        Object& screen = Make(json5);
        ForEachComponent<Button>(screen, Inactive::Included, [this](Button& button) {
            button.clicked.Listen(button, [this, &button] { clicked += button.Owner().Name(); });
        });
        world.RunFrame(0.02f);
        LookAtIt();
        return screen;
    }
    /// Until keys that answer are heard.
    void LookAtIt() { world.RunFrame(0.4f); }
    void Press(std::initializer_list<Key> keys) {
        for (const Key key : keys) {
            input.Push({.kind = InputEvent::Kind::KeyDown, .key = key});
            input.Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        }
        world.RunFrame(0.02f);
    }
    std::string Focused() {
        const Selectable* const control = widgets.GetFocus().Get();
        return control ? control->Owner().Name() : "";
    }
};

}  // namespace

TEST_CASE_FIXTURE(FocusFixture, "a gamepad or the keyboard goes from control to control") {
    Show(R"({rect: "fill", Image: {}, children: [
        {name: "Back", rect: [32, 20, 48, 48], Panel: "plain", Button: {}},
        {name: "Off", rect: [32, 80, 48, 10], Panel: "plain", Button: {interactable: false}},
        {name: "List", rect: [32, 100, 400, 200], Mask: {}, ScrollRect: "./Content", children: [
            {name: "Content", rect: "TW 0 0 0 0", VerticalGroup: {gap: 8}, SizeFitter: {height: true}, children: [
                {name: "A", rect: [0, 0, 400, 80], children: [{name: "Far", rect: "R 0 0 40 40", Panel: "row", Button: {}}]},
                {name: "B", rect: [0, 0, 400, 80], Panel: "row", Button: {}}, {name: "C", rect: [0, 0, 400, 80], Panel: "row", Button: {}}]}]},
        {name: "Volume", rect: [500, 100, 200, 40], Slider: {max: 10, isWhole: true}, Bar: {hasThumb: true}}]})");
    CHECK(Focused() == "Back");
    Press({Key::Down, Key::Enter, Key::Down, Key::Enter, Key::PadDown, Key::PadDown, Key::PadA});
    CHECK(clicked == "FarBC");  // no row is left out
    const ScreenProbe probe(world);
    CHECK(probe.Pixels("C").y == 720 - 300);  // scrolled into view
    Press({Key::Tab, Key::Right, Key::Right, Key::Left, Key::Enter});
    CHECK(probe.Fill("Volume") == 0.1f);
    Press({Key::Tab});
    CHECK(Focused() == "Back");
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::LeftShift});
    Press({Key::Tab});
    CHECK(Focused() == "Volume");
}

TEST_CASE_FIXTURE(FocusFixture, "arrow keys take what lies straight ahead before what lies aside") {
    Show(R"({rect: "fill", Image: {}, children: [
        {name: "Tab1", rect: [32, 104, 120, 48], Button: {}}, {name: "Tab2", rect: [160, 104, 120, 48], Button: {}},
        {name: "Side", rect: [300, 150, 120, 48], Button: {}},
        {name: "A", rect: [32, 300, 120, 200], Button: {}}, {name: "B", rect: [160, 300, 120, 200], Button: {}}]})");
    Press({Key::Down});
    CHECK(Focused() == "A");
    Press({Key::Right, Key::Up});
    CHECK(Focused() == "Tab2");
}

TEST_CASE_FIXTURE(FocusFixture, "a list without controls is scrolled by keys, and left at its ends") {
    Show(R"({rect: "fill", Image: {}, children: [{name: "Close", rect: [0, 0, 90, 40], Button: {}},
        {name: "List", rect: [0, 50, 90, 100], Mask: {}, ScrollRect: "./Rows", ScrollKeys: {}, children: [
            {name: "Rows", rect: "TW 0 0 0 250"}]},
        {name: "Short", rect: [100, 50, 90, 100], Mask: {}, ScrollRect: "./Few", ScrollKeys: {}, children: [
            {name: "Few", rect: "TW 0 0 0 90"}]},
        {name: "Take", rect: [0, 200, 90, 40], Button: {}}]})");
    Press({Key::Down, Key::Down});
    CHECK(Focused() == "List");
    CHECK(ScreenProbe(world).Pixels("Rows").y == 720 - 300 + 96);
    Press({Key::Right, Key::Down, Key::Down});
    CHECK(Focused() == "Take");
    Press({Key::Up, Key::Up, Key::Up, Key::Up});
    CHECK(Focused() == "Close");
}

TEST_CASE_FIXTURE(FocusFixture, "screens begin with a control, and get it back from what opened over them") {
    Show(
        "{rect: 'fill', Image: {}, children: [{name: 'A', rect: [0, 0, 90, 40], Image: {}, Button: {}},"
        "{name: 'B', rect: [0, 50, 90, 40], Image: {}, Button: {}}]}");
    Press({Key::Down});
    Object& question = Show(
        "{rect: 'fill', Image: {}, children: [{name: 'Yes', rect: 'C 0 0 9 9', Button: {}}, {name: 'No', rect: 'C 20 0 "
        "9 9', Button: {}}]}");
    CHECK(Focused() == "Yes");
    question.Destroy();
    world.RunFrame(0.02f);
    CHECK(Focused() == "B");

    ScreenProbe(world).Click("A");
    world.RunFrame(0.02f);
    CHECK_FALSE(widgets.GetFocus().Ringed());
    Press({Key::Enter});  // shows what the next one would click
    CHECK(widgets.GetFocus().Ringed() == widgets.GetFocus().Get());
    CHECK(clicked == "A");
    Press({Key::Enter});
    CHECK(clicked == "AA");
}

TEST_CASE_FIXTURE(FocusFixture, "who leaves a screen from the toolbar is back where he was before it") {
    Show("{rect: 'fill', children: [{name: 'Money', rect: [200, 0, 90, 40], Image: {}, Button: {}}]}");
    const std::string entries =
        "{rect: 'TW 0 50 0 200', Image: {}, children: [{name: 'First', rect: [0, 0, 90, 40], Image: {}, Button: {}},"
        "{name: 'Second', rect: [0, 50, 90, 40], Image: {}, Button: {}}]}";
    Object& home = Show(entries);
    Press({Key::Down, Key::Down});
    REQUIRE(Focused() == "Second");
    home.SetActive(false);
    Object& tasks =
        Show("{rect: 'TW 0 50 0 200', Image: {}, children: [{name: 'Task', rect: [0, 0, 90, 40], Button: {}}]}");
    Press({Key::Up});
    REQUIRE(Focused() == "Money");
    tasks.Destroy();
    home.SetActive(true);
    world.RunFrame(0.02f);
    CHECK(Focused() == "Second");

    home.SetActive(false);  // a menu that begins anew each time
    Press({Key::Up});
    home.SetActive(true);
    FindComponentBelow<Button>(home)->TakeFocus();
    world.RunFrame(0.02f);
    CHECK(Focused() == "First");
}

TEST_CASE_FIXTURE(FocusFixture, "keys that work a control never move the focus") {
    Show(R"({rect: "fill", children: [
        {name: "Pause", rect: [0, 0, 90, 40], Image: {}, Button: {}}, {name: "Map", rect: [0, 50, 90, 40], Image: {}, Button: {}},
        {name: "Stick", rect: [300, 300, 90, 90], Shortcut: "Move"}]})");
    Press({Key::Down});
    CHECK(Focused() == "Pause");
    Press({Key::Tab});
    CHECK(Focused() == "Map");
    Show("{rect: 'fill', Shortcut: 'Look'}");
    Press({Key::Tab, Key::Enter});
    CHECK(Focused() == "");  // the mouse turns the view: nobody looks for a ring
    CHECK(clicked == "");
}

TEST_CASE_FIXTURE(FocusFixture, "who holds an arrow key, or tilts the left stick, goes on and on") {
    std::string rows;
    for (int i = 0; i < 30; ++i) {
        rows += "{name: '" + std::to_string(i) + "', rect: [0, " + std::to_string(20 * i) + ", 90, 20], Button: {}},";
    }
    Show(
        "{rect: 'fill', Image: {}, children: [{name: 'List', rect: [0, 0, 90, 400], Mask: {}, ScrollRect: './Rows', "
        "children: ["
        "{name: 'Rows', rect: 'TW 0 0 0 600', children: [" +
        rows + "]}]}, {name: '99', rect: [0, 420, 90, 20], Button: {}}]}");
    const auto rowAfter = [this](float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) world.RunFrame(0.02f);
        return std::stoi(Focused());
    };
    const auto tilt = [this](Vec2 way) {
        input.Push({.kind = InputEvent::Kind::Stick, .stick = PadStick::Left, .amount = way});
    };
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::Down});
    CHECK(rowAfter(0.3f) == 1);
    CHECK(rowAfter(1) > 5);
    input.Push({.kind = InputEvent::Kind::KeyUp, .key = Key::Down});
    const int reached = rowAfter(0.1f);
    CHECK(rowAfter(1) == reached);

    tilt({0.1f, 0.9f});
    CHECK(rowAfter(0.3f) == reached - 1);
    CHECK(rowAfter(1) < reached - 5);
    tilt({0, -1});
    CHECK(rowAfter(4) == 29);  // not out of the list
    tilt({});
    const int left = rowAfter(0.1f);
    Show("{rect: 'BR 0 0 90 90', Shortcut: 'Move'}");
    tilt({0, -1});  // he walks
    CHECK(rowAfter(1) == left);
}

TEST_CASE_FIXTURE(FocusFixture, "the back key closes an open list, and nothing else") {
    Show(
        "{rect: 'fill', Image: {}, children: [{name: 'Language', rect: [0, 0, 200, 40], Text: {},"
        "Dropdown: {options: ['One', 'Two', 'Three'], value: 1}}]}");
    Press({Key::Enter});
    CHECK(Focused() == "Two");
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::Escape});
    auto& screen = world.GetScenes().Permanent().Create("Screen").Add<BackListener>();
    Press({});
    input.Push({.kind = InputEvent::Kind::KeyUp, .key = Key::Escape});
    Press({});
    CHECK_FALSE(screen.hears);
    CHECK(Focused() == "Language");
    LookAtIt();
    Press({Key::Escape});
    CHECK(screen.hears);
    Press({Key::Enter, Key::Down, Key::Enter});
    CHECK(ScreenProbe(world).Text("Language") == "Three");
}

TEST_CASE_FIXTURE(FocusFixture, "what takes the place of a button hears nothing of the second press") {
    Object& offer = Show(R"({rect: "fill", Image: {}, children: [
        {name: "Buy", rect: [0, 0, 90, 40], Image: {}, Button: {}}, {name: "Other", rect: [200, 0, 90, 40], Image: {}, Button: {}},
        {name: "Finish", active: false, rect: [0, 0, 90, 40], Image: {}, Button: {}}]})");
    Object &buy = *offer.Find("Buy"), &finish = *offer.Find("Finish");
    FindComponent<Button>(buy)->clicked.Listen(buy, [&] {
        buy.SetActive(false);
        finish.SetActive(true);
    });
    const auto beginAnew = [&] {
        buy.SetActive(true);
        finish.SetActive(false);
        world.RunFrame(0.02f);
        LookAtIt();
        clicked.clear();
    };
    const auto click = [&](const char* button) {
        ScreenProbe(world).Click(button);
        world.RunFrame(0.02f);
    };

    beginAnew();
    click("Buy");
    click("Finish");
    CHECK(clicked == "Buy");
    click("Other");  // he has gone there on purpose
    click("Other");
    CHECK(clicked == "BuyOtherOther");
    LookAtIt();
    click("Finish");
    CHECK(clicked == "BuyOtherOtherFinish");

    for (const Key key : {Key::Enter, Key::PadA}) {
        beginAnew();
        FindComponent<Button>(buy)->TakeFocus();
        LookAtIt();
        Press({key});
        Press({key});
        CHECK(clicked == "Buy");
        LookAtIt();
        Press({key});
        CHECK(clicked != "Buy");
    }
}
