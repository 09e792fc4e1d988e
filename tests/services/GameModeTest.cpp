#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

/// Writes down what happens to scenes, after those who listened later have acted on it: ">" is to come, "+" is there,
/// "<" is to go, "-" has gone.
struct SceneNews : Tracked {
    explicit SceneNews(ILoadSceneManager& scenes) {
        scenes.AddListener<BeforeLoadSceneEvent>(On<&SceneNews::Add<'>'>>(this), EventContextType::Global);
        scenes.AddListener<LoadSceneEvent>(On<&SceneNews::Add<'+'>>(this), EventContextType::Global);
        scenes.AddListener<BeforeUnloadSceneEvent>(On<&SceneNews::Add<'<'>>(this), EventContextType::Global);
        scenes.AddListener<UnloadSceneEvent>(On<&SceneNews::Add<'-'>>(this), EventContextType::Global);
    }
    template <char sign>
    void Add(const SceneEventParametrs& parameters) {
        text += std::string(" ") + sign + parameters.sceneContainer->SceneName;
    }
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
    CHECK(news.Take() == " >TutorialMission -Menu >MainLocation +TutorialMission +MainLocation");
    CHECK(world.GetScenes().Active().Name() == "MainLocation");

    modes.RunGameMode("GlobalGame");
    Run(1);
    CHECK(news.Take() ==
          " >Mission0 <TutorialMission -TutorialMission -MainLocation >MainLocation +Mission0 +MainLocation");

    modes.ContinueGame();
    CHECK_THROWS_WITH(modes.RunGameMode("Chess"), "Not found scenes for game mode 'Chess'.");
    modes.RunGameMode("None");
    Run(1);
    CHECK(news.Take() == " <Mission0 <MainLocation -Mission0 -MainLocation");

    Get<IPreferenceManager>().SaveValue("TutorialIsPassedKey", true);
    modes.ContinueGame();
    CHECK(modes.CurrentGameMode() == "GlobalGame");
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
    LogCapture log;
    auto& scenes = game.Get<ILoadSceneManager>();
    for (const char* place : {"Beach", "Casino", "Desert", "Docks", "Elite", "Ghetto"}) {
        const std::string name = std::string(place) + "SubScene";
        scenes.LoadScene(name, LoadMode::Additive);
        game.Run(0.5f);
        REQUIRE(game.world.GetScenes().Find(name));
        CHECK(game.world.GetScenes().Find(name)->IsLoaded());
        CHECK(scenes.UnloadScene(name));
    }
    CHECK(log.Take() == std::vector<std::string>());
}
