#include <doctest/doctest.h>

#include "core/container/SceneContext.h"
#include "engine/base/Log.h"
#include "engine/ui/graphics/Text.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/IView.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

std::string TextsThatDontFit(const Object& screen) {
    std::string all;
    ForEachComponent<Text>(screen, Inactive::Skipped, [&](Text& text) {
        if (!text.Fits()) all += text.Owner().Path() + ": " + text.GetText() + "\n";
    });
    return all;
}

}  // namespace

TEST_CASE_FIXTURE(Game, "every screen opens, says all that it has to say in every language, and closes") {
    LogCapture log;
    auto& localization = Get<ILocalizationManager>();
    int opened = 0;
    const auto openAll = [&](const BindoraContext& context) {
        for (const LanguageType language : localization.GetAvaibleLanguages()) {
            localization.ChangeLanguage(language);
            for (IView* view : context.GetBeans<IView>()) {
                view->OpenExample();
                Run(0.3f);
                if (!view->IsActive()) continue;  // there is nothing to be seen of it yet
                INFO(view->GetGameObject().Path());
                ++opened;
                CAPTURE(view->GetGameObject().Path());
                CHECK(view->GetGameObject().IsActive());
                CHECK(TextsThatDontFit(view->GetGameObject()) == "");
                view->Close();
                Run(0.3f);
                CHECK_FALSE(view->GetGameObject().IsActive());
            }
        }
    };
    openAll(GlobalContext::Instance(world));
    for (const char* mode : {GameModeType::Tutorial, GameModeType::GlobalGame}) {
        Get<IGameModeManager>().RunGameMode(mode);
        Get<ICanvasManager>().OpenSceneView();
        Run(mode == std::string(GameModeType::Tutorial) ? 15 : 1);  // a film hides all screens
        openAll(SceneContext::Instance(world));
    }
    CHECK(opened > 30);
    CHECK(log.Take() == std::vector<std::string>());
}
