#include <doctest/doctest.h>

#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/Rows.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

struct ListOfNames : UiFixture {
    Object& row = Make("{rect: [0, 0, 800, 40], Text: {}, Button: {}}");
    Object& screen = Make(R"({rect: [0, 0, 800, 400], ScrollRect: "./List", Mask: {}, children: [
        {name: "List", rect: "TW 0 0 0 0", Rows: "Made1", VerticalGroup: {gap: 8}, SizeFitter: {height: true}}]})");
    Rows& list = *FindComponentBelow<Rows>(screen);
    std::vector<std::string> clicked;

    void Show(int count, const std::string& prefix) {
        std::vector<std::string> names;
        for (int i = 0; i < count; ++i) names.push_back(prefix + std::to_string(i));
        list.Show<Button>(names, [&](Button& button, const std::string& name) {
            FindComponent<Text>(button.Owner())->SetText(name);
            button.clicked.ListenAnew(screen, [this, name] {
                Show(50, "Clicked ");
                clicked.push_back(name);
            });
        });
        world.RunFrame(1 / 60.0f);
    }
    std::string TextOf(const Component& widget) { return FindComponent<Text>(widget.Owner())->GetText(); }
};

}  // namespace

TEST_CASE_FIXTURE(ListOfNames, "a list that is filled anew keeps its rows, the focus and the place") {
    row.Destroy();
    Show(100, "Old ");
    Selectable& fortieth = *FindComponent<Selectable>(*list.Owner().Children()[39]);
    fortieth.TakeFocus();
    FindComponent<ScrollRect>(screen)->Show(fortieth.GetRect());
    world.RunFrame(1 / 60.0f);
    const std::string place = Pixels(fortieth.GetRect());

    Show(100, "New ");
    CHECK(widgets.GetFocus().Get() == &fortieth);
    CHECK(Pixels(fortieth.GetRect()) == place);
    CHECK(TextOf(fortieth) == "New 39");
    CHECK(list.Owner().Children().size() == 100);

    dynamic_cast<Button&>(fortieth).Click();
    CHECK(clicked == std::vector<std::string>{"New 39"});
    CHECK(TextOf(fortieth) == "Clicked 39");
    CHECK(RectOf(list.Owner()).Size().y == 50 * 48 - 8);
    CHECK(widgets.GetFocus().Get() == &fortieth);

    Show(3, "Last ");
    CHECK(TextOf(*widgets.GetFocus().Get()) == "Last 2");
    CHECK(ScreenProbe(world).Text("List/0") == "Last 0");
}

TEST_CASE_FIXTURE(ListOfNames, "rows that lack what they are to be are named") {
    CHECK_THROWS_WITH(list.Show<Rows>(std::vector{1}, [](Rows&, int) {}), "Made1 has no engine.Rows");
}
