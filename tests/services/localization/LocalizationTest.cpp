#include <doctest/doctest.h>

#include "core/container/SceneContext.h"
#include "engine/base/Log.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"
#include "services/localization/LocalizationFile.h"
#include "tests/Game.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;
using Zan::Global::Localization::ReadLocalizationFile;

namespace {

/// English, German, French with a mistake, and no others.
struct Fixture {
    Fixture() {
        std::filesystem::create_directory(folder / "localization");
        folder.Write("localization/EnLocalizationFile.csv",
                     "YES;Yes\r\n   \nPER MONTH;per month;old\nTWO LINES;one\\ntwo\nEMPTY\n");
        folder.Write("localization/DeLocalizationFile.csv", "YES;Ja\nPER MONTH;pro Monat\n");
        folder.Write("localization/FrLocalizationFile.csv", "YES;Oui\nYES;Si\n");
        UseOnlyOurs(test);
    }

    void UseOnlyOurs(TestContext& context) const {
        context.files.Unmount(GAME_DATA);
        context.files.Mount(folder.path);
    }

    const TestFolder folder;
    FakeLoadSceneManager scenes;
    FakePreferenceManager preferences;
    TestContext test{scenes, preferences};
    LogCapture log;
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "keys become texts, and everything between them is left out") {
    auto& localization = test.Start<ILocalizationManager>();
    CHECK(localization.Translate("PER MONTH") == "per month");
    CHECK(localization.Translate("~YES~ ~PER MONTH~") == "Yes per month");
    CHECK(localization.Translate("TWO LINES") == "one\ntwo");
    CHECK(localization.Translate("EMPTY") == "");
    CHECK(localization.Translate("~~") == "");
    CHECK(log.Take().empty());
    for (int i = 0; i < 2; ++i) CHECK(localization.Translate("~YES~ ~MAYBE~") == "Yes ");
    CHECK(log.Take().size() == 1);
}

TEST_CASE_FIXTURE(Fixture, "another language stays, unless its texts can't be read") {
    auto& localization = test.Start<ILocalizationManager>();
    auto changes = Hear<LanguageChangedEvent>(localization);
    localization.ChangeLanguage(LanguageType::En);
    CHECK(changes.all.empty());
    localization.ChangeLanguage(LanguageType::De);
    CHECK(changes.all.size() == 1);
    for (const LanguageType missing : {LanguageType::Fr, LanguageType::Ja, LanguageType::None}) {
        CHECK_THROWS_AS(localization.ChangeLanguage(missing), DataError);
    }
    CHECK(localization.Translate("YES") == "Ja");

    TestContext next(scenes, preferences);
    UseOnlyOurs(next);
    CHECK(next.Start<ILocalizationManager>().GetCurrentLanguageType() == LanguageType::De);
}

TEST_CASE_FIXTURE(Fixture, "a language that can't be read gives way to English") {
    preferences.SaveValue("LocalizationCurrentLanguage", LanguageType::Fr);
    auto& localization = test.Start<ILocalizationManager>();
    CHECK(localization.GetCurrentLanguageType() == LanguageType::En);
    CHECK(localization.Translate("YES") == "Yes");
    CHECK(log.Take() ==
          std::vector<std::string>{"error: localization/FrLocalizationFile.csv:2: Found duplicate key: 'YES.'"});
}

TEST_CASE_FIXTURE(Game, "labels change with the language") {
    Scene& scene = world.GetScenes().Active();
    Object& label = scene.Create("Price");
    Object& context = scene.Create("Context");
    label.SetActive(false);
    context.SetActive(false);
    label.Add<Text>().SetText("PER MONTH");
    label.Add(dynamic_cast<const ComponentClass&>(*Class::Find("LocalizedText")));
    ReadSettings(context.Add<SceneContext>(), "{SingletonBeanPresetObjects: ['Price']}");
    context.SetActive(true);
    CHECK(FindComponent<Text>(label)->GetText() == "per month");
    Get<ILocalizationManager>().ChangeLanguage(LanguageType::De);
    CHECK(FindComponent<Text>(label)->GetText() == "pro Monat");
}

TEST_CASE("every language has a name and all texts") {
    const Files files(GAME_DATA);
    const auto english = ReadLocalizationFile(files, LanguageType::En);
    FakeLoadSceneManager scenes;
    FakePreferenceManager preferences;
    TestContext test(scenes, preferences);
    auto& localization = test.Start<ILocalizationManager>();
    const std::vector<LanguageType> languages = localization.GetAvaibleLanguages();
    CHECK(languages.size() >= 2);
    for (const LanguageType language : languages) {
        CHECK_FALSE(localization.GetLanguageName(language).empty());
        const auto texts = ReadLocalizationFile(files, language);
        CHECK(texts.Count() == english.Count());
        for (const auto& [key, text] : english) {
            const std::string* const found = texts.Find(key);
            CHECK_MESSAGE((found && !found->empty()), ToText(language), " lacks ", key);
        }
    }
}
