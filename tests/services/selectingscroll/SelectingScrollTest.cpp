#include <doctest/doctest.h>

#include "services/selectingscroll/SelectingScroll.h"
#include "tests/engine/ui/UiFixture.h"

using namespace Vontra;
using namespace Zan::Common::SelectingScroll;

namespace {

std::string chosen;

class Thing final : public WidgetPart, public IScrollSelectable {
    COMPONENT()
    void SetSelected(bool isSelected, bool callOnClick) override {
        if (isSelected) chosen = Owner().Name() + (callOnClick ? "!" : "");
    }
    RectTransform& GetTransform() override { return GetRect(); }
};

}  // namespace

TEST_CASE_FIXTURE(UiFixture, "the thing in the middle is chosen, by hand or by code") {
    Object& row = Make(
        R"({rect: [0, 0, 600, 100], Image: {}, SelectingScroll: {centerPlace: "Middle", itemsPlace: "Things"}, children: [
        {name: "Middle", rect: "C 0 0 0 0"},
        {name: "Things", rect: [0, 0, 0, 0], children: [
            {name: "A", rect: [0, 0, 100, 100], Thing: {}}, {name: "B", rect: [100, 0, 100, 100], Thing: {}}, {name: "C", rect: [200, 0, 100, 100], Thing: {}},
        ]},
    ]})");
    auto& scroll = *FindComponent<Zan::Common::SelectingScroll::SelectingScroll>(row);
    const auto run = [&](int frames) {
        while (frames-- > 0) world.RunFrame(1 / 60.0f);
    };
    const auto place = [&](const char* name) {
        return RoundToInt(row.Find(std::string("Things/") + name)->Pose().Position().x);
    };
    run(1);
    std::vector<IScrollSelectable*> things;
    for (IScrollSelectable* thing : ComponentsBelow<IScrollSelectable>(row)) things.push_back(thing);
    scroll.SetItems(things);
    run(1);
    CHECK(place("C") > 280);  // the end, for a moment
    CHECK(place("C") < 400);
    run(120);
    CHECK(place("A") == 300);

    scroll.SetSelectedItem(*things[2]);
    CHECK(chosen == "C");
    run(120);
    CHECK(place("C") == 300);

    const auto touch = [&](InputEvent::Kind kind, float x) {
        input.Push({.kind = kind, .finger = 0, .position = {x, 670}});
        run(1);
    };
    touch(InputEvent::Kind::FingerDown, 300);
    touch(InputEvent::Kind::FingerMove, 320);
    touch(InputEvent::Kind::FingerMove, 420);
    CHECK(chosen == "B!");
    touch(InputEvent::Kind::FingerUp, 420);
    run(120);
    CHECK(place("B") == 300);
    scroll.ClearItems();
    run(1);
}
