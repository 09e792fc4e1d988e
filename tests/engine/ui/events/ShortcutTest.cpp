#include <doctest/doctest.h>

#include "engine/ui/events/PointerHandlers.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

struct JumpButton final : Component, PressHandler, ClickHandler {
    COMPONENT()
public:
    std::string news;
    void OnPressed(Pointer&) override { news += "down "; }
    void OnReleased(Pointer&) override { news += "up "; }
    void OnClick(Pointer&) override { news += "click "; }
};

/// Reads the finger as the sticks of the game do.
struct TestStick final : Component, PressHandler, DragHandler {
    COMPONENT()
public:
    Vec2 value;
    int fingers = 0;
    void OnPressed(Pointer& pointer) override {
        ++fingers;
        Read(pointer);
    }
    void OnDrag(Pointer& pointer) override { Read(pointer); }
    void OnReleased(Pointer&) override {
        --fingers;
        value = {};
    }
    void Read(const Pointer& pointer) {
        const RectTransform& rect = *FindComponent<RectTransform>(Owner());
        value = (rect.PointFromScreen(pointer.position) - rect.Local().Center()) / 100;
    }
};

/// Keeps the finger and reads how far it moved, as the camera does.
struct TestPad final : Component, DragHandler {
    COMPONENT()
public:
    const Pointer* finger = nullptr;
    Vec2 start;
    void OnDragBegun(Pointer& pointer) override {
        finger = &pointer;
        start = pointer.pressPosition;
    }
    void OnDrag(Pointer&) override {}
    void OnDragEnded(Pointer&) override { finger = nullptr; }
};

/// Ends the screen that it is on.
struct ExitButton final : Component, PressHandler {
    COMPONENT()
    void OnPressed(Pointer&) override {}
    void OnReleased(Pointer&) override { Owner().Parent()->Destroy(); }
};

}  // namespace

TEST_CASE_FIXTURE(UiFixture, "keys, mouse and gamepads work widgets as fingers do") {
    widgets.SetScreenSize({1920, 1080});
    Object& hud = Make(R"({rect: "fill", children: [
        {name: "Pad", rect: "fill", Image: {}, TestPad: {}, Shortcut: "Look"},
        {name: "Stick", rect: "BL 50 50 200 200", Image: {}, TestStick: {}, Shortcut: {control: "Move", reach: 100}},
        {name: "Jump", rect: "BR 50 50 90 90", Image: {}, JumpButton: {}, Shortcut: "Jump"},
        {name: "Map", rect: "BL 0 0 300 300", Image: {}}]})");
    JumpButton& jump = *FindComponentBelow<JumpButton>(hud);
    TestStick& stick = *FindComponentBelow<TestStick>(hud);
    TestPad& pad = *FindComponentBelow<TestPad>(hud);
    const auto run = [&](std::initializer_list<InputEvent> events) {
        for (const InputEvent& event : events) input.Push(event);
        world.RunFrame(0.02f);
    };
    const auto down = [](Key key) { return InputEvent{.kind = InputEvent::Kind::KeyDown, .key = key}; };
    const auto up = [](Key key) { return InputEvent{.kind = InputEvent::Kind::KeyUp, .key = key}; };

    run({down(Key::Space), up(Key::Space), down(Key::PadA)});
    CHECK(std::exchange(jump.news, {}) == "down up click down ");
    run({{.kind = InputEvent::Kind::PadLost}});
    CHECK(std::exchange(jump.news, {}) == "up click ");

    run({down(Key::W), down(Key::D)});
    CHECK(stick.value == Vec2(1, 1).Normalized());
    run({up(Key::W)});
    CHECK(stick.value == Vec2(1, 0));
    run({up(Key::D), {.kind = InputEvent::Kind::Stick, .stick = PadStick::Left, .amount = {0, -0.575f}}});
    CHECK(stick.fingers == 1);
    CHECK(stick.value == Vec2(0, -0.5f));
    run({{.kind = InputEvent::Kind::PadLost}});
    CHECK(stick.fingers == 0);

    CHECK_FALSE(pad.finger);
    CHECK(input.IsMouseCaptured());
    run({{.kind = InputEvent::Kind::MouseMove, .amount = {5, 3}},
         {.kind = InputEvent::Kind::MouseMove, .amount = {5, 0}}});
    REQUIRE(pad.finger);
    CHECK(pad.finger->position - pad.start == Vec2(20, 6));
    run({{.kind = InputEvent::Kind::Stick, .stick = PadStick::Right, .amount = {1, 0}}});
    CHECK(pad.finger->position - pad.start == Vec2(40, 6));
    run({{.kind = InputEvent::Kind::Stick, .stick = PadStick::Right}});
    for (int i = 0; i < 20; ++i) run({});
    CHECK_FALSE(pad.finger);  // room for a real one

    run({down(Key::W)});
    Object& dialog = Make(
        "{rect: 'fill', Image: {}, children: [{name: 'Next', rect: 'C 0 0 9 9', JumpButton: {}, Shortcut: 'Jump'}]}");
    run({down(Key::Space), up(Key::Space)});
    CHECK(FindComponentBelow<JumpButton>(dialog)->news == "down up click ");
    CHECK(jump.news == "");
    CHECK(stick.fingers == 0);
    CHECK_FALSE(pad.finger);
    CHECK_FALSE(input.IsMouseCaptured());
    dialog.Destroy();
    run({});
    CHECK(stick.value == Vec2(0, 1));
    run({down(Key::LeftAlt)});
    CHECK_FALSE(input.IsMouseCaptured());
}

TEST_CASE_FIXTURE(UiFixture, "a key that is held when its screen is hidden may end the screen") {
    Object& screen =
        Make("{rect: 'fill', children: [{rect: 'C 0 0 9 9', Image: {}, ExitButton: {}, Shortcut: 'Jump'}]}");
    const Ref<Object> shown(&screen);
    input.Push({.kind = InputEvent::Kind::KeyDown, .key = Key::Space});
    world.RunFrame(0.02f);
    screen.SetActive(false);
    CHECK_FALSE(shown);
    world.RunFrame(0.02f);
}
