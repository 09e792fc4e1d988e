#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/localization/ILocalizationManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/BaseTutorialAgent.h"
#include "services/tutorial/ITutorialManager.h"
#include "services/tutorial/ITutorialOverlay.h"
#include "tests/ManagerTest.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/panelmanager/FakeView.h"

using namespace Vontra;

namespace {

struct View : FakeView<ITutorialOverlay> {
    std::string shown;

    void SetPointerArea(Object&, TutorialPointerType type) override {
        if (type == TutorialPointerType::ForReload) throw std::invalid_argument("no such pointer");
    }
    void SetAreaDescription(const std::string& description, const std::string&) override { shown = description; }
    void ToggleDescription(bool) override {}
    void TogglePointer(bool) override {}
    void ToggleSkipTutorialButton(bool) override {}
    void ToggleGameTutorialStageSkipButton(bool) override {}
    void ToggleGameTutorialSkipButton(bool) override {}
    void ToggleDebugGameTutorialSkipButton(bool) override {}
    const RectTransform* GetGameTutorialSkips() const override { return nullptr; }
    std::string Shown() const { return IsActive() ? shown : ""; }
};

struct TimeScale : ITimeScaleManager {
    int pauses = 0;
    void Pause(ITimeScaleChanger&) override { ++pauses; }
    void ReduceTimeScale(ITimeScaleChanger&) override {}
    void Resume(ITimeScaleChanger&) override { --pauses; }
    bool IsPause() const override { return pauses > 0; }
};

struct Preferences : IPreferenceManager {
    bool EmergencySave() override { return true; }
    void Save(const std::string&, const SavedType&, const void*) override {}
    bool Load(const std::string&, const SavedType&, void*) override { return false; }
};

struct Words : ILocalizationManager {
    std::string Translate(const std::string& key) override { return key; }
    LanguageType GetCurrentLanguageType() const override { return {}; }
    void ChangeLanguage(LanguageType) override {}
    std::vector<LanguageType> GetAvaibleLanguages() const override { return {}; }
    std::string GetLanguageName(LanguageType) const override { return {}; }
};

struct Presented : FakeView<IRewardCutsceneView> {
    using FakeView<IRewardCutsceneView>::Open;
    void Open(const ItemViewInfo&, Action<void()>) override {}
    void Open(const std::vector<ItemViewInfo>&, Action<void()>) override {}
};

/// What hints point at.
struct PointedAt final : BaseTutorialAgent {
    COMPONENT()
public:
    using BaseTutorialAgent::AgentProcesed;
};

}  // namespace

TEST_CASE("hints follow each other as he uses what they point at") {
    FakeLoadSceneManager scenes;
    View view;
    TimeScale timeScale;
    Preferences preferences;
    Words words;
    TestContext test(scenes, view, timeScale, preferences, words);
    auto& tutorial = test.Start<ITutorialManager>(R"({sceneForGameTutorial: 'TutorialMission', customScenarios: [
        {CustomScenarioType: 'Stage4Tutorial', ScenarioElements: [
            {UIElementKey: 'Tutorial/Aim', DescriptionKey: 'aim', PauseGame: true, NotResetInputCallers: true},
            {UIElementKey: 'Tutorial/Shoot', DescriptionKey: 'shoot', PauseGame: true, NotResetInputCallers: true},
            {UIElementKey: 'Tutorial/Shoot', DescriptionKey: 'again', WaitSidedRelease: true, SkipIfNotActivateAgent: true,
             NotResetInputCallers: true}]},
        {CustomScenarioType: 'Stage5Tutorial', ScenarioElements: [
            {UIElementKey: 'Tutorial/GetInCar', DescriptionKey: 'nowhere', PauseGame: true}]},
        {CustomScenarioType: 'Stage3Tutorial', ScenarioElements: [
            {UIElementKey: 'Tutorial/Aim', PointerType: 'ForReload', PauseGame: true, NotResetInputCallers: true}]},
        {CustomScenarioType: 'Stage2Tutorial'}]})");
    auto& aim = test.Start<PointedAt>("{agentKey: 'Tutorial/Aim'}");
    auto& shoot = test.Start<PointedAt>("{agentKey: 'Tutorial/Shoot'}");
    auto ends = Hear<TutorialScenarioEndEvent>(tutorial);

    tutorial.RunCustomScenario("Stage4Tutorial");
    CHECK(view.Shown() == "");  // he can't use it yet
    CHECK(timeScale.pauses == 0);
    aim.OnFocus();
    CHECK(view.Shown() == "aim");
    CHECK(timeScale.pauses == 1);
    aim.OnFocusLost();  // he is on his skateboard: time must let him come back
    CHECK(view.Shown() == "");
    CHECK(timeScale.pauses == 0);
    aim.OnFocus();
    shoot.OnFocus();
    shoot.AgentProcesed();  // not its turn
    CHECK(view.Shown() == "aim");
    aim.AgentProcesed();
    CHECK(view.Shown() == "shoot");
    CHECK(timeScale.pauses == 1);
    shoot.AgentProcesed();
    CHECK(view.Shown() == "again");  // the same thing once more
    CHECK(timeScale.pauses == 0);

    shoot.AgentProcesed();
    test.Run(1);
    CHECK(view.Shown() == "");  // only hidden: the quest says when it goes on
    CHECK(tutorial.IsTutorialActive());
    CHECK(ends.all.empty());
    tutorial.SideRelease();
    CHECK(!tutorial.IsTutorialActive());
    CHECK(ends.all.size() == 1);

    SUBCASE("what isn't there ends them") {
        for (const char* broken : {"Stage5Tutorial", "Stage3Tutorial", "Stage2Tutorial"}) {
            CAPTURE(broken);
            tutorial.RunCustomScenario(broken);
            CHECK(!tutorial.IsTutorialActive());
            CHECK(timeScale.pauses == 0);
        }
    }
    SUBCASE("nothing is left when the mission goes") {
        tutorial.RunCustomScenario("Stage4Tutorial");
        scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
        CHECK(!tutorial.IsTutorialActive());
        CHECK(view.Shown() == "");
        CHECK(timeScale.pauses == 0);
    }
}

TEST_CASE("what a hint points at may come late to its list, and be somewhere else in it later") {
    FakeLoadSceneManager scenes;
    View view;
    TimeScale timeScale;
    Preferences preferences;
    Words words;
    Presented presented;
    TestContext test(scenes, view, timeScale, preferences, words, presented);
    auto& tutorial = test.Start<ITutorialManager>(R"({sceneForGameTutorial: 'TutorialMission', customScenarios: [
        {CustomScenarioType: 'Begin3Tutorial', ScenarioElements: [
            {UIElementKey: 'Shop/Buy', DescriptionKey: 'buy', SkipIfNotActivateAgent: true, NotResetInputCallers: true},
            {UIElementKey: 'Shop/Equip', DescriptionKey: 'hold', SkipIfNotActivateAgent: true}]}]})");
    tutorial.RunCustomScenario("Begin3Tutorial");
    test.Run(0.1f);
    auto& first = test.Start<PointedAt>("{agentKey: 'Shop/Buy'}");
    auto& second = test.Start<PointedAt>("{}");
    first.OnFocus();
    second.OnFocus();
    test.Run(0.1f);
    CHECK(view.Shown() == "buy");
    first.SetAgentKey("");
    second.SetAgentKey("Shop/Buy");
    first.AgentProcesed();  // it shows another thing by now
    test.Run(0.1f);
    CHECK(view.Shown() == "buy");

    second.SetAgentKey("");
    presented.Open();  // what he has bought: nothing is skipped meanwhile
    test.Run(1);
    CHECK(tutorial.IsTutorialActive());
    presented.Close();
    test.Run(1);
    CHECK(!tutorial.IsTutorialActive());
}
