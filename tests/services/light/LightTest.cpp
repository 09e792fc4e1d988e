#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/light/ILightManager.h"
#include "tests/Game.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "the menu has its light and the location its own, also when the menu is opened over it") {
    LogCapture log;
    auto& lights = Get<ILightManager>();
    const auto shining = [&](const char* scene, const char* path) {
        return world.GetScenes().Find(scene)->Find(path)->IsActiveInHierarchy();
    };
    const auto& menu = *world.GetScenes().Permanent().Find("GlobalContext/WorldServices(Clone)/MenuLight");
    CHECK(lights.GetCurrentLightType() == LightType::Menu);
    CHECK(menu.IsActiveInHierarchy());

    Get<IGameModeManager>().RunGameMode("GlobalGame");
    Get<ICanvasManager>().OpenSceneView();
    Run(1);
    CHECK(lights.GetCurrentLightType() == LightType::Location);
    CHECK(shining("MainLocation", "Sky"));
    CHECK_FALSE(menu.IsActiveInHierarchy());

    Get<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    CHECK_FALSE(shining("MainLocation", "Sky"));
    CHECK(menu.IsActiveInHierarchy());

    Get<ICanvasManager>().OpenSceneView();
    Get<IGameModeManager>().RunGameMode("Tutorial");  // the same location comes anew
    Run(1);
    CHECK(shining("MainLocation", "Sky"));
    Get<IGameModeManager>().RunGameMode("None");
    Get<ICanvasManager>().OpenGlobalView(GlobalView::Menu);
    Run(1);
    CHECK(menu.IsActiveInHierarchy());
    CHECK(log.Take() == std::vector<std::string>());
}
