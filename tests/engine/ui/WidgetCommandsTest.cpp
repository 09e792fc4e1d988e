#include <doctest/doctest.h>

#include "engine/app/ScriptPlayer.h"
#include "engine/app/WorldCommands.h"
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
