#include <doctest/doctest.h>

#include "engine/app/WorldCommands.h"
#include "engine/script/ScriptPlayer.h"
#include "engine/ui/testing/PadForKeys.h"
#include "engine/ui/testing/WidgetCommands.h"
#include "tests/engine/ui/UiFixture.h"

using namespace engine;

TEST_CASE_FIXTURE(UiFixture, "scripts click, type and read") {
    const std::string file = (folder / "test.play").string();
    std::ofstream(file) << "click Search\ntype \"two taxis\"\nkey Backspace\nwait for Search \"two taxi\"\nread Search "
                           "\"two taxi\"\nclick Hidden\n";
    ScriptPlayer player(file);
    float frame = 0;
    AddWorldCommands(player, world, frame);
    AddWidgetCommands(player, world);
    Make(
        "{rect: 'fill', children: [{name: 'Hidden', rect: 'BL 0 0 90 90', Image: {}}, {name: 'Search', rect: 'BL 0 0 "
        "200 90', TextInput: '', Text: {}}]}");
    std::string error;
    for (int frame = 0; frame < 20 && !player.IsOver() && error.empty(); ++frame) {
        try {
            player.Frame();
        } catch (const ScriptError& failure) {
            error = failure.what();
        }
        world.RunFrame(0.02f);
    }
    CHECK(error.find(":6: click Hidden - Canvas/Made1/Search lies over Hidden") != std::string::npos);
}

TEST_CASE_FIXTURE(UiFixture, "on a gamepad scripts turn the view as far as by mouse, and walk as by keys") {
    const Bindings bindings = Bindings::Read(files);
    PadForKeys pad(bindings);
    constexpr float Frame = 0.02f;  // s
    const Vec2 moved(5, -2);        // px
    const std::vector<InputEvent> done{{.kind = InputEvent::Kind::MouseMove, .amount = moved},
                                       {.kind = InputEvent::Kind::KeyDown, .key = Key::W},
                                       {.kind = InputEvent::Kind::KeyDown, .key = Key::Space}};
    for (const InputEvent& each : pad.Translate(done, true, Frame)) input.Push(each);
    input.Frame();
    const Binding& look = bindings.Get("Look");
    CHECK(Distance(look.Stroke(input, Frame), moved * look.mouse) < 0.1f);
    CHECK(bindings.Get("Move").Direction(input) == Vec2(0, 1));
    CHECK(input.IsHeld(Key::PadA));
    CHECK(!input.IsHeld(Key::Space));
}
