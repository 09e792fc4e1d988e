#include <doctest/doctest.h>

#include "engine/ui/testing/ScreenProbe.h"
#include "market/customization/ICustomizationUIView.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/items/ClothesInfo.h"
#include "services/localization/ILocalizationManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "tests/Game.h"

using namespace Vontra;

TEST_CASE_FIXTURE(Game, "a new player chooses who he is and how the map shows him, and then the game begins") {
    auto& preferences = Get<IPreferenceManager>();
    const auto saved = [&](const char* key) { return preferences.LoadValue(key, CustomizationType::None); };
    Get<ILocalizationManager>().ChangeLanguage(LanguageType::De);
    ScreenProbe screen(world);
    const auto choose = [&](const char* button) {
        screen.Click(std::string("Customization/") + button);
        Run(0.3f);
    };

    for (int time = 0; time < 2; ++time) {
        preferences.SaveValue("PersType", CustomizationType::None);
        Get<ICustomizationUIView>().Open();
        Run(0.5f);
        CHECK(saved("PersType") == CustomizationType::Default);
        CHECK(screen.Text("Customization/TypeTitle") == "Frühschicht");
    }
    choose("Content/3");
    CHECK(saved("PersType") == CustomizationType::Third);
    CHECK(screen.Text("Customization/TypeTitle") == "Lange im Dienst");
    CHECK_FALSE(screen.IsShown("Customization/Preview"));
    choose("Select");
    CHECK(saved("PersType") == CustomizationType::Third);
    CHECK(saved("IconType") == CustomizationType::Default);
    CHECK(screen.IsShown("Customization/Preview"));
    choose("Content/1");
    CHECK(screen.Drawing("Customization/Preview/PreviewImage") == "mapdots/letter");
    CHECK(Get<ICanvasManager>().IsInGlobalView());
    choose("Select");
    CHECK_FALSE(Get<ICanvasManager>().IsInGlobalView());
    CHECK(saved("IconType") == CustomizationType::First);
}
