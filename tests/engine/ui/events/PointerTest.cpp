#include <doctest/doctest.h>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/events/PointerHandlers.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

std::string news;
std::string TakeNews() { return std::exchange(news, {}); }

struct Press final : Component, PressHandler {
    COMPONENT()
public:
    Pointer* pointer = nullptr;
    void OnPressed(Pointer& now) override {
        news += Owner().Name() + " down, ";
        pointer = &now;
    }
    void OnReleased(Pointer&) override { news += Owner().Name() + " up, "; }
};

struct Click final : Component, ClickHandler {
    COMPONENT()
    void OnClick(Pointer& pointer) override {
        news += Owner().Name() + (pointer.dragging ? " clicked after drag, " : " clicked, ");
    }
};

struct Drag final : Component, DragHandler {
    COMPONENT()
    bool FIELD(atOnce, false);
    void OnDragPossible(Pointer& pointer) override { pointer.hasThreshold = !atOnce; }
    void OnDragBegun(Pointer&) override { news += Owner().Name() + " begins, "; }
    void OnDrag(Pointer&) override { news += Owner().Name() + " drag, "; }
    void OnDragEnded(Pointer&) override { news += Owner().Name() + " ends, "; }
};

struct Hover final : Component, HoverHandler {
    COMPONENT()
    void OnHover(bool begins) override { news += Owner().Name() + (begins ? " entered, " : " left, "); }
};

struct Fixture : UiFixture {
    void Do(InputEvent::Kind kind, Vec2 at, int finger = 0) {
        input.Push({.kind = kind, .finger = finger, .position = at});
        world.RunFrame(0.02f);
    }
    void Down(Vec2 at) { Do(InputEvent::Kind::FingerDown, at); }
    void Move(Vec2 at) { Do(InputEvent::Kind::FingerMove, at); }
    void Up(Vec2 at) { Do(InputEvent::Kind::FingerUp, at); }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "presses, clicks and drags go to the nearest object that handles them") {
    Make(R"({rect: "BL 0 0 200 200", Image: {}, Drag: {}, children: [
        {name: "Button", rect: "BL 0 0 100 100", Press: {}, Click: {}, children: [{name: "Icon", rect: "BL 10 10 50 50", Image: {}}]}]})")
        .SetName("List");
    Make(R"({rect: "BL 300 0 200 200", Image: {}, Drag: {}, Click: {}, Press: {}})").SetName("Map");
    Make(R"({rect: "BL 600 0 200 200", Image: {}, Drag: {atOnce: true}})").SetName("Pad");
    const struct {
        const char* what;
        std::vector<Vec2> path;
        const char* news;
    } cases[] = {
        {"a click", {{20, 20}, {25, 20}}, "Button down, Button up, Button clicked, "},
        {"released elsewhere", {{57, 20}, {64, 20}}, "Button down, Button up, "},
        {"the list takes over",
         {{20, 20}, {20, 40}, {20, 20}},
         "Button down, List begins, Button up, List drag, List drag, List ends, "},
        {"an area's own drag",
         {{310, 20}, {330, 20}},
         "Map down, Map begins, Map drag, Map up, Map clicked after drag, Map ends, "},
        {"too short for a drag", {{310, 20}, {319, 20}}, "Map down, Map up, Map clicked, "},
        {"without a threshold", {{610, 20}, {611, 20}}, "Pad begins, Pad drag, Pad ends, "},
        {"beside everything", {{900, 20}, {20, 20}}, ""},
    };
    for (const auto& each : cases) {
        CAPTURE(std::string(each.what));
        Down(each.path.front());
        for (Vec2 at : each.path) Move(at);
        Up(each.path.back());
        CHECK(TakeNews() == each.news);
    }
}

TEST_CASE_FIXTURE(Fixture,
                  "a pointer is one record, and a control that is hidden, switched off or destroyed loses it") {
    Object& button = Make(R"({rect: "BL 0 0 100 100", Image: {}, Press: {}, Click: {}, Drag: {}})");
    button.SetName("Button");
    Down({20, 20});
    const Pointer& pointer = *FindComponent<Press>(button)->pointer;
    Move({40, 90});
    CHECK(pointer.position == Vec2(40, 90));
    CHECK(pointer.pressPosition == Vec2(20, 20));
    CHECK(pointer.dragging);
    TakeNews();
    canvas.SetActive(false);
    CHECK(TakeNews() == "Button up, Button ends, ");
    canvas.SetActive(true);
    Up({40, 90});
    CHECK(TakeNews() == "");

    Down({20, 20});
    TakeNews();
    FindComponent<Press>(button)->SetEnabled(false);
    world.RunFrame(0.02f);
    CHECK(TakeNews() == "Button up, ");
    Up({20, 20});
    CHECK(TakeNews() == "Button clicked, ");
    FindComponent<Press>(button)->SetEnabled(true);

    Down({20, 20});
    TakeNews();
    button.Destroy();
    CHECK(TakeNews() == "Button up, ");
    Up({20, 20});
}

TEST_CASE_FIXTURE(Fixture, "the mouse hovers over what lies under it, also when that changes; fingers don't") {
    Make(
        "{rect: 'BL 0 0 200 200', Hover: {}, children: [{name: 'Button', rect: 'BL 0 0 50 50', Image: {}, Hover: {}}]}")
        .SetName("List");
    Down({20, 20});
    Up({20, 20});
    CHECK(TakeNews() == "");
    Do(InputEvent::Kind::MouseMove, {20, 20});
    CHECK(TakeNews() == "Button entered, List entered, ");
    canvas.Find("List/Button")->SetActive(false);
    world.RunFrame(0.02f);
    CHECK(TakeNews() == "Button left, List left, ");
}

TEST_CASE_FIXTURE(Fixture, "pointers hit what is seen uppermost") {
    const auto hit = [&](Vec2 at) {
        const Object* const object = widgets.Hit(at);
        return object ? object->Name() : "nothing";
    };
    Object& low =
        Make("{rect: 'BL 0 0 200 200', Image: {}, children: [{name: 'Child', rect: 'BL 150 0 100 50', Image: {}}]}");
    low.SetName("Low");
    Object& high = Make("{rect: 'BL 0 0 100 100', Image: {}, CanvasGroup: {}}");
    high.SetName("High");
    CHECK(hit({50, 50}) == "High");
    CHECK(hit({225, 25}) == "Child");
    low.Add<Mask>();
    CHECK(hit({225, 25}) == "nothing");
    CHECK(hit({175, 25}) == "Child");

    FindComponent<CanvasGroup>(high)->SetBlocksPointer(false);
    CHECK(hit({50, 50}) == "Low");
    FindComponent<CanvasGroup>(high)->SetBlocksPointer(true);
    low.Add<Canvas>().SetSortingOrder(5);
    CHECK(hit({50, 50}) == "Low");
    FindComponent<Canvas>(canvas)->SetEnabled(false);
    CHECK(hit({50, 50}) == "nothing");  // nor on canvases that lie on it
    FindComponent<Canvas>(canvas)->SetEnabled(true);
    low.Pose().SetLocalRotation(Quat::Euler(0, 0, 45));
    CHECK(hit({10, 10}) == "High");
    FindComponent<Graphic>(high)->SetTakesPointer(false);
    CHECK(hit({10, 10}) == "nothing");
}
