#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/testing/TemplateCheck.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

namespace {

ENUM(Page, Game, Sound = 10)

struct OptionsView final : Component {
    COMPONENT()
public:
    Ref<Text> PART(title);
    Ref<Slider> PART(volume);
    std::string news;

    void HANDLER(PageClicked)(Page page) { news += "page " + std::to_string(static_cast<int>(page)) + ", "; }
    void HANDLER(StepClicked)(int step) { news += "step " + std::to_string(step) + ", "; }
    void HANDLER(MoreClicked)(Slider& slider) { slider.SetValue(slider.Value() + 0.25f); }
    void HANDLER(Closed)() { news += "closed, "; }
    void HANDLER(VolumeChanged)(float value) { news += "volume " + Value(value).Write() + ", "; }
};

}  // namespace

TEST_CASE_FIXTURE(UiFixture, "a screen is data that finds the fields and handlers of its view by name") {
    Object& screen = Make(R"({rect: "fill", OptionsView: {}, children: [
        {name: "Title", rect: [0, 0, 200, 40], Text: "Options"},
        {name: "Rows", children: [
            {name: "Volume", rect: [0, 100, 200, 40], Slider: {changed: "VolumeChanged"}},
            {name: "More", rect: [200, 100, 40, 40], Button: ["MoreClicked", "Rows/Volume"]}]},
        {name: "Sound", rect: [0, 50, 40, 40], Button: ["PageClicked", "Sound"]},
        {name: "Next", rect: [50, 50, 40, 40], Button: ["StepClicked", -1]},
        {name: "Close", rect: [100, 50, 40, 40], Button: {clicked: "Closed", pressed: "Closd"}},
        {name: "Odd", rect: [100, 50, 40, 40], Button: ["PageClicked", "Snd"]}]})");
    OptionsView& view = *FindComponent<OptionsView>(screen);
    CHECK(view.title->GetText() == "Options");
    for (const char* button : {"Sound", "Next", "Close", "Rows/More"})
        FindComponent<Button>(*screen.Find(button))->Click();
    CHECK(view.volume->Value() == 0.25f);
    CHECK(view.news == "page 10, step -1, closed, volume 0.25, ");
    LogCapture log;
    FindComponent<Button>(*screen.Find("Odd"))->Click();
    CHECK(log.Take().size() == 1);
}

TEST_CASE_FIXTURE(UiFixture, "one check finds every name in the templates that leads nowhere") {
    const auto write = [&](const char* name, const char* text) { std::ofstream(folder / "templates" / name) << text; };
    write("Good.json5",
          "{rect: 'fill', OptionsView: {}, Panel: 'menu', children: [{name: 'Title', Text: 'A'}, {name: 'Volume', "
          "Slider: {}}]}");
    write("View.json5",
          "{rect: 'fill', OptionsView: {}, children: [{name: 'Titel', Text: 'A'}, {name: 'Volume', Text: 'B'}]}");
    write("Styles.json5",
          "{Panel: 'menuu', children: [{name: 'Money', Text: {text: '5', icon: 'icons/csh', color: 'vis'}}]}");
    write("Handlers.json5", "{Button: 'Clsed', children: [{name: 'Row', Slider: {changed: 'Moved'}}]}");
    write("Broken.json5", "{rect: ");
    // The game's own templates have classes that this program doesn't know.
    for (const auto& each : std::filesystem::directory_iterator(GAME_DATA)) {
        if (each.path().filename() != "templates") create_symlink(each.path(), folder / each.path().filename());
    }
    const Files data(folder.string());
    std::string mistakes;
    for (const std::string& each : CheckTemplates(data)) mistakes += each + "\n";
    CHECK(mistakes == folder.string() + R"(/templates/Broken.json5:1: the file ends too early
templates/Handlers: Button.clicked: no handler "Clsed" here or above
templates/Handlers/Row: Slider.changed: no handler "Moved" here or above
templates/Styles: Panel: no panel style "menuu", did you mean "menu"?
templates/Styles/Money: Text: no drawing "icons/csh", did you mean "icons/cash"?
templates/View.json5:1: View.OptionsView: there is no object "title" below
templates/View.json5: View.OptionsView.volume: templates/View/Volume has no engine.Slider
)");
}
