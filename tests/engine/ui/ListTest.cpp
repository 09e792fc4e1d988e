#include <doctest/doctest.h>

#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ScreenProbe.h"
#include "engine/ui/ScrollRect.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

class PlayerRow final : public Component {
    COMPONENT()
    Ref<Text> PART(name);
    Ref<Text> PART(score);

public:
    void Fill(int number) {
        Owner().SetName("Row" + std::to_string(number));
        name->SetText("Player " + std::to_string(number));
        score->SetText(std::to_string(number * 10));
    }
    void HANDLER(Clicked)() { FindComponent<Panel>(Owner())->SetChosen(true); }
};

class PlayerList final : public Component {
    COMPONENT()
    Template FIELD(row);
    Ref<Object> PART(content);
    Ref<Text> PART(count);
    Ref<Toggle> PART(sound);

    void OnStarted() override {
        for (int i = 0; i < 500; ++i) FindComponent<PlayerRow>(row.Copy(*content))->Fill(i);
        ShowCount();
    }
    void ShowCount() {
        int shown = 0;
        for (const Object* each : content->Children()) shown += each->IsActive();
        count->SetText(std::to_string(shown));
    }
    void HANDLER(SearchChanged)(const std::string& text) {
        for (Object* each : content->Children()) each->SetActive(each->Name().ends_with(text));
        ShowCount();
    }
    void HANDLER(OrderChanged)(int order) {
        const std::vector<Object*> rows = content->Children();
        for (Object* each : rows) each->SetSiblingIndex(order == 1 ? 0 : 499);
    }
    void HANDLER(SoundChanged)(bool isOn) { count->SetColor(isOn ? Color(1, 0, 0) : Color(0, 1, 0)); }
};

}  // namespace

TEST_CASE_FIXTURE(UiFixture, "a list of 500 rows is scrolled, dragged, clicked and searched") {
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
