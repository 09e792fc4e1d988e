/*
 * Takes a whole game through changes of its mode and checks which scenes come and go, in which
 * order, and what the log says. A change is asked for with RunGameMode or ContinueGame, and the
 * scenes follow while frames run, so the tests call Run before they look at them. SceneNews
 * listens to the loader and turns the order of events into one line of text that a check can
 * compare.
 */
#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/objects/Bundles.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/yesno/IYesNoView.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

/// Writes down what happens to scenes: ">" is to come, "+" is there,
/// "<" is to go, "-" has gone.
struct SceneNews : Tracked {
    // Add sees only the parameters of an event, so the sign comes as a template argument.
    explicit SceneNews(ILoadSceneManager& scenes) {
        scenes.AddListener<BeforeLoadSceneEvent>(On<&SceneNews::Add<'>'>>(this));
        scenes.AddListener<LoadSceneEvent>(On<&SceneNews::Add<'+'>>(this));
        scenes.AddListener<BeforeUnloadSceneEvent>(On<&SceneNews::Add<'<'>>(this));
        scenes.AddListener<UnloadSceneEvent>(On<&SceneNews::Add<'-'>>(this));
    }
    template <char sign>
    void Add(const SceneEventParametrs& parameters) {
        if (parameters.sceneContainer->sceneType == SceneType::SubLocation) return;  // come as the player is near
        text += std::string(" ") + sign + parameters.sceneContainer->SceneName;
    }
    // Empties the text, so that each check sees only what came since the one before.
    std::string Take() { return std::exchange(text, {}); }

    std::string text;
};

}  // namespace

TEST_CASE_FIXTURE(Game, "the game goes from the menu into both of its modes and back") {
    LogCapture log;
    auto& modes = Get<IGameModeManager>();
    SceneNews news(Get<ILoadSceneManager>());
    modes.ContinueGame();
    Run(1);
    CHECK(modes.CurrentGameMode() == "Tutorial");
    CHECK(news.Take() == " >TutorialMission -Menu +TutorialMission >MainLocation +MainLocation");
    CHECK(world.GetScenes().Active().Name() == "MainLocation");

    modes.RunGameMode("GlobalGame");
    Run(1);
    // MainLocation belongs to both modes, yet it goes and comes again with the mission.
    CHECK(news.Take() ==
          " >Mission0 <TutorialMission -TutorialMission -MainLocation +Mission0 >MainLocation +MainLocation");

    // Neither going on with a running game nor asking for an unknown mode may touch the scenes:
    // the next text to be taken covers both calls and has nothing but the way out.
    modes.ContinueGame();
    CHECK_THROWS_WITH(modes.RunGameMode("Chess"), "Not found scenes for game mode 'Chess'.");
    modes.RunGameMode("None");
    Run(1);
    CHECK(news.Take() == " <Mission0 <MainLocation -Mission0 -MainLocation");

    // With this value saved, ContinueGame picks GlobalGame in place of Tutorial. No frame runs
    // before the check, so the mode has to change at once.
    Get<IPreferenceManager>().SaveValue("TutorialIsPassedKey", true);
    modes.ContinueGame();
    CHECK(modes.CurrentGameMode() == "GlobalGame");
    CHECK(log.Take() == std::vector<std::string>());
}

TEST_CASE_FIXTURE(Game, "who changes his mind while scenes load or go gets what he wanted last") {
    LogCapture log;
    auto& modes = Get<IGameModeManager>();
    auto& scenes = Get<ILoadSceneManager>();
    const auto frames = [&](int count) {
        for (int i = 0; i < count; ++i) world.RunFrame(engine::Time::Step);
    };
    // Frames before and after the change of mind: 0 and 0, 1 and 0, 4 and 2. From the second round
    // on, GlobalGame already runs when it is first asked for.
    for (const int pause : {0, 1, 4}) {
        modes.RunGameMode("GlobalGame");
        frames(pause);
        modes.RunGameMode("None");
        frames(pause / 2);
        modes.RunGameMode("GlobalGame");
        Run(1);
        CHECK(modes.CurrentGameMode() == "GlobalGame");
        CHECK(scenes.IsMissionSceneLoaded("Mission0"));
        CHECK(scenes.IsLocationSceneLoaded("MainLocation"));
    }
    modes.RunGameMode("None");
    modes.RunGameMode("GlobalGame");
    modes.RunGameMode("None");
    Run(1);
    CHECK_FALSE(scenes.IsAnyMissionSceneLoaded());
    CHECK_FALSE(scenes.IsAnyLocationSceneLoaded());
    CHECK(log.Take() == std::vector<std::string>());
}

TEST_CASE_FIXTURE(Game, "a mode that can't start leads back to the menu, and can be tried again") {
    TestFolder broken;
    std::filesystem::create_directory(broken / "scenes");
    SUBCASE("a mission that can't be read") { broken.Write("scenes/Mission0.json5", "{objects: ["); }
    SUBCASE("a manager without its neighbours") {
        broken.Write("scenes/Mission0.json5",
                     "{objects: [{SceneContext: {SingletonBeanPrefabs: ['Mission/Player']}}]}");
    }
    auto& modes = Get<IGameModeManager>();
    LogCapture log;
    // While this bundle is open, its Mission0 is found in place of the game's own. doctest runs
    // the case once for each SUBCASE, with a new Game and folder.
    auto bundle = world.Get<engine::Bundles>().Open(broken.path);
    // Leaves the menu, so that IsInGlobalView below shows that the failed start has brought it
    // back.
    Get<ICanvasManager>().OpenSceneView();
    modes.RunGameMode("GlobalGame");
    Run(1);
    CHECK(modes.CurrentGameMode() == "None");
    CHECK(Get<ICanvasManager>().IsInGlobalView());
    CHECK(Get<IYesNoView>().IsActive());
    CHECK_FALSE(Get<ILoadingView>().IsActive());
    CHECK_FALSE(log.Take().empty());

    // Without the bundle the game's own mission is found again. The log was emptied above, so the
    // last check is about this second try alone.
    bundle.reset();
    modes.RunGameMode("GlobalGame");
    Run(1);
    CHECK(Get<ILoadSceneManager>().IsLocationSceneLoaded("MainLocation"));
    CHECK(log.Take() == std::vector<std::string>());
}

TEST_CASE("a mission that the program begins with brings the menu's managers and its location") {
    Game game("Mission0");
    CHECK(game.Get<IGameModeManager>().CurrentGameMode() == "GlobalGame");
    CHECK(game.Get<ILoadSceneManager>().IsLocationSceneLoaded("MainLocation"));
    CHECK(game.world.GetScenes().Find("MainLocation")->Find("Street"));
}

TEST_CASE("all places of the city can be visited") {
    Game game("Mission0");
    // Begins after the start of the game, so that only messages of the six visits count.
    LogCapture log;
    for (const char* place : {"Beach", "Casino", "Desert", "Docks", "Elite", "Ghetto"}) {
        const std::string name = std::string(place) + "SubScene";
        game.LoadPlace(name);
        game.UnloadPlace(name);
    }
    CHECK(log.Take() == std::vector<std::string>());
}
