/*
 * Checks which screens show, and whether time stands, as views change in a running city. City
 * starts the global mode, opens the scene view and runs a second, so its tests begin in the street
 * with time going on. They act through managers, clicks or pushed keys, then read what shows from
 * ScreenProbe and the pause from the time scale. The last test takes a plain Game and measures the
 * strip for adverts.
 */
#include <doctest/doctest.h>

#include "engine/input/Input.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/canvasmanager/IGlobalCanvas.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/yesno/IYesNoView.h"
#include "tests/Game.h"
#include "tests/Heard.h"
#include "ui/options/IOptionsUIView.h"

using namespace Vontra;

namespace {

/// The city, seen by someone who has passed the tutorial.
struct City : Game {
    ICanvasManager& canvases = Get<ICanvasManager>();
    ScreenProbe screen{world};

    City() {
        Get<IGameModeManager>().RunGameMode("GlobalGame");
        canvases.OpenSceneView();
        Run(1);
    }
    bool IsWaiting() { return world.GetTime().Scale() == 0; }
    void Press(Key key) {
        // Both events are queued before a frame runs, so the key is down and up again within one
        // Press.
        world.Get<Input>().Push({.kind = InputEvent::Kind::KeyDown, .key = key});
        world.Get<Input>().Push({.kind = InputEvent::Kind::KeyUp, .key = key});
        Run(0.1f);
    }
};

}  // namespace

TEST_CASE_FIXTURE(City, "either the game shows or the menu, and under the menu the game waits") {
    auto pauses = Hear<PauseActivateEvent>(canvases);
    auto ends = Hear<PauseDeactivateEvent>(canvases);
    const auto isInGame = [&] { return screen.IsShown("StreetControls") && !screen.IsShown("Map"); };
    CHECK(isInGame());
    CHECK_FALSE(IsWaiting());

    canvases.OpenGlobalView(GlobalView::Menu);
    // The second call changes nothing, so one PauseActivateEvent is expected; the same holds for
    // the way back.
    canvases.OpenGlobalView(GlobalView::Menu);
    CHECK(screen.IsShown("Map/Picture"));
    CHECK_FALSE(screen.IsShown("StreetControls"));
    CHECK(IsWaiting());
    CHECK(pauses.all.size() == 1);

    canvases.OpenSceneView();
    canvases.OpenSceneView();
    CHECK(isInGame());
    CHECK_FALSE(IsWaiting());
    CHECK(ends.all.size() == 1);

    Press(Key::Escape);
    CHECK(screen.IsShown("Map"));
    Press(Key::Escape);
    CHECK(isInGame());
}

TEST_CASE_FIXTURE(City, "a manager of the menu may ask over the running game") {
    std::string answers;
    const auto ask = [&] {
        Get<IYesNoView>().OpenWithStandardConfig("ARE YOU SURE?", [&] { answers += "yes "; }, [&] { answers += "no "; });
        Run(0.5f);
        CHECK(IsWaiting());
    };
    ask();
    // The second button is the one that says no, which is why "no " comes first in the answers
    // below.
    screen.Click("YesNo/Card/Buttons/SecondButton");
    Run(0.1f);
    ask();
    Press(Key::Enter);  // the first one only shows the ring
    if (IsWaiting()) Press(Key::Enter);
    CHECK(answers == "no yes ");
    CHECK_FALSE(IsWaiting());
    CHECK(screen.IsShown("StreetControls"));
}

TEST_CASE_FIXTURE(City, "a screen of the menu brings the menu with it, and the way back leads over the map") {
    auto pauses = Hear<PauseActivateEvent>(canvases);
    // Opened straight from the street: the menu has to come along and pause the game once, and two
    // Escapes lead back, the first to the map.
    Get<IOptionsUIView>().Open();
    Run(0.1f);
    CHECK(screen.IsShown("Options"));
    CHECK(screen.IsShown("MenuToolbar"));
    CHECK(IsWaiting());
    CHECK(pauses.all.size() == 1);
    Press(Key::Escape);
    CHECK(screen.IsShown("Map"));
    Press(Key::Escape);
    CHECK(screen.IsShown("StreetControls"));
    CHECK_FALSE(IsWaiting());
}

TEST_CASE_FIXTURE(City, "a cutscene hides the screens of menu and game") {
    class Cutscene final : public Tracked, public IUIHider {
    } cutscene;
    canvases.ToggleAllUIs(cutscene, false);
    CHECK_FALSE(screen.IsShown("StreetControls"));
    canvases.ToggleAllUIs(cutscene, true);
    CHECK(screen.IsShown("StreetControls"));
}

TEST_CASE_FIXTURE(City, "screens keep out of the corners that a phone hides") {
    const Rect before = screen.Pixels("GameBar/Menu");
    // The safe area ends at 40 + 1180 = 1220, 60 short of a width of 1280, and at 700, 20 short of
    // a height of 720. GameBar/Menu has to move by as much.
    world.Get<SimulatedDevice>().screen.safeArea = {40, 0, 1180, 700};
    Run(11);
    const Rect after = screen.Pixels("GameBar/Menu");
    CHECK(after.x == doctest::Approx(before.x - 60));
    CHECK(after.y == doctest::Approx(before.y - 20));
}

TEST_CASE_FIXTURE(Game, "adverts get a strip of the menu") {
    auto& canvas = Get<Zan::Global::CanvasManager::IGlobalCanvas>();
    CHECK(canvas.GetBannerPanelSize(false) == Vec2());
    // 1280 * 0.05 + 320 = 64 + 320 = 384 wide and 50 high. The strip starts at the corner, so its
    // centre is at half of that, (192, 25).
    CHECK(canvas.GetBannerPanelSize(true) == Vec2(1280 * 0.05f + 320, 50));
    canvas.CalculateSizeForBanner(true);
    const Rect strip = ScreenProbe(world).Pixels("MenuCanvas/Banner");
    CHECK(Distance(strip.Center(), {192, 25}) < 0.1f);
    CHECK(strip.width == doctest::Approx(384));
}
