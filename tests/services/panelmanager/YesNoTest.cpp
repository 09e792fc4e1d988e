#include <doctest/doctest.h>

#include "engine/objects/FindShown.h"
#include "engine/ui/graphics/Panel.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "quests/questmanager/CanStartQuestResult.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/yesno/IYesNoView.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

struct Questions : Game {
    IYesNoView& question = Get<IYesNoView>();
    IPanelManager& panels = Get<IPanelManager>();
    ScreenProbe screen{world};
    std::string news;

    Action<void()> Note(const char* answer) {
        return [this, answer] { news += answer; };
    }
    void Ask(const char* yes, const char* no) { question.OpenWithStandardConfig("ARE YOU SURE?", Note(yes), Note(no)); }
    void Click(const char* button) {
        screen.Click(button);
        Run(0.1f);
    }
    bool IsWaiting() { return world.GetTime().Scale() == 0; }
};

}  // namespace

TEST_CASE_FIXTURE(Questions, "the game waits for an answer, and one answer is given") {
    Ask("yes ", "no ");
    CHECK(screen.Text("MessageText") == "Are you sure?");
    CHECK(screen.Text("SecondButton") == "NO");
    CHECK_FALSE(screen.IsShown("CloseButton"));
    CHECK(IsWaiting());
    SUBCASE("yes") {
        Click("FirstButton");
        CHECK(news == "yes ");
    }
    SUBCASE("no") {
        Click("SecondButton");
        CHECK(news == "no ");
    }
    SUBCASE("the way back means no") {
        panels.TryProcessBackButtonClick(CanSwitchCanvas::No);
        CHECK(news == "no ");
    }
    CHECK_FALSE(question.IsActive());
    CHECK_FALSE(IsWaiting());
}

TEST_CASE_FIXTURE(Questions, "an answer can ask the next question") {
    question.OpenWithStandardConfig("ARE YOU SURE?", [this] { Ask("yes ", "no "); }, {});
    Click("FirstButton");
    CHECK(question.IsActive());
    Click("FirstButton");
    CHECK(news == "yes ");
    CHECK_FALSE(IsWaiting());
}

TEST_CASE_FIXTURE(Questions, "a new question takes the place of an open one") {
    Ask("yes ", "no ");
    SUBCASE("") {}
    SUBCASE("whose end asks another one") {
        question.OpenWithStandardConfig("ARE YOU SURE?", {}, [this] { Ask("never ", "never "); });
    }
    Ask("sure ", "not at all ");
    CHECK(news == "no ");
    Click("FirstButton");
    CHECK(news == "no sure ");
    CHECK_FALSE(IsWaiting());
}

TEST_CASE_FIXTURE(Questions, "a question looks as it is told to") {
    question.OpenWithSpecificConfig({
        .FirstButtonConfig = {.ButtonTextKey = "YES",
                              .ButtonAdditionalText = " 5",
                              .IsHighlight = true,
                              .IsVip = true,
                              .ButtonSprite = "icons/gem",
                              .ClickAction = Note("yes ")},
        .SecondButtonConfig = {.Disactive = true, .ClickAction = Note("no ")},
        .CloseButtonAction = Note("closed "),
        .CloseButtonEnable = true,
        .TopImage = "icons/crown",
        .MessageKey = "5 gems?",
        .NotTranslateMessage = true,
    });
    CHECK(screen.Text("MessageText") == "5 gems?");
    CHECK(screen.Drawing("TopImage") == "icons/crown");
    CHECK(screen.Text("FirstButton") == "YES 5");
    CHECK(screen.Drawing("FirstButton") == "icons/gem");
    CHECK(FindComponent<Panel>(*FindShown(world, "FirstButton"))->Style() == "vip");
    CHECK_FALSE(screen.IsShown("SecondButton"));
    SUBCASE("closed by its own button") { Click("CloseButton"); }
    SUBCASE("closed by the way back") { panels.TryProcessBackButtonClick(CanSwitchCanvas::No); }
    CHECK(news == "closed ");
}

TEST_CASE_FIXTURE(Questions, "a quest that can't start says why") {
    for (const auto& [reason, text] : {std::pair(CanStartQuestResult::NeedExitFromVehicle, "Get out of your vehicle"),
                                       std::pair(CanStartQuestResult::NeedLeaveFromCops, "Shake off the police"),
                                       std::pair(CanStartQuestResult::Other, "You can't start this quest")}) {
        question.OpenForNotAvailableQuest(reason);
        Run(0.5f);  // whoever presses at once hasn't seen it yet
        CHECK(screen.Text("MessageText").starts_with(text));
        CHECK_FALSE(screen.IsShown("SecondButton"));
        Click("FirstButton");
        CHECK_FALSE(IsWaiting());
        for (const LanguageType language : Get<ILocalizationManager>().GetAvaibleLanguages()) {
            Get<ILocalizationManager>().ChangeLanguage(language);
            question.OpenForNotAvailableQuest(reason);
            CHECK_MESSAGE(FindComponent<Text>(*FindShown(world, "MessageText"))->Fits(), screen.Text("MessageText"));
            question.Close();
        }
        Get<ILocalizationManager>().ChangeLanguage(LanguageType::En);
    }
}
