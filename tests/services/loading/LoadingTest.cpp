#include <doctest/doctest.h>

#include "engine/ui/testing/ScreenProbe.h"
#include "services/loading/ILoadingView.h"
#include "services/localization/ILocalizationManager.h"
#include "tests/Game.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "the loading screen goes on by itself and leaves when all is there") {
    auto& loading = Get<ILoadingView>();
    const ScreenProbe screen(world);
    const auto percent = [&] { return std::stoi(screen.Text("LoadingPercentText")); };
    Get<ILocalizationManager>().ChangeLanguage(LanguageType::De);
    CHECK_FALSE(screen.IsShown("Loading"));
    loading.Open("Mission0");
    CHECK(percent() == 2);
    const std::string hint = screen.Text("HintText"), picture = screen.Drawing("BackgroundImage");
    CHECK_FALSE(hint.empty());
    CHECK(picture.starts_with("pictures/"));

    world.GetTime().SetScale(0);
    Run(3);
    const int soon = percent();
    CHECK(soon > 2);
    loading.Open();  // it is open
    Run(30);
    CHECK(percent() > 90);
    CHECK(screen.Text("HintText") == hint);

    loading.Close();
    CHECK(percent() == 100);
    CHECK(screen.Fill("LoadingSlider") == 1);
    SUBCASE("") {
        Run(0.2f);
        CHECK_FALSE(screen.IsShown("Loading"));
    }
    SUBCASE("unless the next load has begun") {
        loading.Open("MainLocation");
        Run(0.2f);
        CHECK(percent() < 10);
    }
}
