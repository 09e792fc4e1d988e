#include <algorithm>

#include "devtools/cheats/ICheatManager.h"
#include "engine/base/Log.h"
#include "engine/objects/Guard.h"
#include "progression/startingkit/StartingKit.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/rewardui/IRewardCutsceneView.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/IPanelManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/tutorial/BaseTutorialAgent.h"
#include "services/tutorial/ITutorialManager.h"
#include "services/tutorial/ITutorialOverlay.h"
#include "services/tutorial/Scenario.h"

namespace Vontra::Zan::Global::Tutorial {

class TutorialManager final : public Component,
                              public virtual ITutorialManager,
                              public virtual ITutorialGuide,
                              public virtual ITimeScaleChanger,
                              public virtual IPostResolved {
    COMPONENT()

    static constexpr const char *Passed = "TutorialIsPassedKey", *RewardReceived = "TutorialRewardReceived";
    static constexpr float TimeForSkipGameTutorial = 15;                 // s
    static constexpr float NotActiveTimeForSkipScenarionElement = 0.2f;  // s, unscaled
    static constexpr int SkipsBeforeAll = 2;                             // stages

    std::vector<TutorialScenario> FIELD(scenarios);
    std::vector<CustomScenario> FIELD(customScenarios);
    std::string FIELD(sceneForGameTutorial, "", "BaseSceneNames");

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ITutorialOverlay> tutorialView;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ICanvasManager> canvasManager;
    Inject<ICheatManager> cheatManager;
    Inject<IRewardCutsceneView> rewardCutsceneView;
    InjectMission<IQuestManager> questManager;
    InjectMission<IPanelManager> missionPanelManager;
    StartingKit startingKit;

    std::vector<Ref<BaseTutorialAgent>> agents;

    Scenario* currentScenario = nullptr;
    int currentIndexInScenario = -1;
    Ref<BaseTutorialAgent> currentExpectedAgent;
    bool isAgentUsed = false;       // it was; the quest says when the next hint comes
    bool agentShow = false;         // its hint is on the screen, or the step needs none
    bool isTutorialActive = false;  // a scenario runs
    bool isPausing = false;
    bool startsScenarios = true;           // with their scenes
    double scenarionElementStartTime = 0;  // s, unscaled

    bool isGameTutorialProcessed = false;  // its mission runs
    double startStageTime = -1;            // s; less than 0: none is timed
    int stagesSkipCount = 0;

    void PostResolved() override {
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&TutorialManager::SceneUnload>(this));
        loadSceneManager->AddListener<LoadSceneEvent>(On<&TutorialManager::SceneLoad>(this));
        isGameTutorialProcessed = loadSceneManager->IsMissionSceneLoaded(sceneForGameTutorial);
        if (!preferenceManager->LoadValue(Passed, false)) return;
        startsScenarios = false;
        if (preferenceManager->LoadValue(RewardReceived, false)) return;
        startingKit.GiveWhatIsMissing();
        TutorialRewardsReceived();
    }

    // Missions

    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        if (!scene || scene->sceneType != SceneType::Mission) return;
        if (questManager) questManager->AddListener<QuestFinishedEvent>(On<&TutorialManager::QuestFinished>(this));
        isGameTutorialProcessed = scene->SceneName == sceneForGameTutorial;
        if (isGameTutorialProcessed || !startsScenarios) return;
        const auto found = std::ranges::find_if(scenarios, [&](const TutorialScenario& each) {
            return !each.isPassed && each.ScenarioScene == scene->SceneName;
        });
        if (found != scenarios.end()) After(0.1f, [this, next = &*found] { Begin(*next); });
    }
    void SceneUnload(const SceneEventParametrs& parameters) {
        const SceneContainer* const scene = parameters.sceneContainer;
        if (!scene || scene->sceneType != SceneType::Mission) return;
        Abandon();  // whoever wanted it has gone
        startStageTime = -1;
        HideStageSkips();
    }
    /// A quest that is lost never comes to the task that stops its hints.
    void QuestFinished() { StopCurrentScenario(); }

    // Scenarios

    void Begin(Scenario& scenario) {
        currentScenario = &scenario;
        currentIndexInScenario = -1;
        isTutorialActive = true;
        InitNextScenarioStep();
    }
    void RunCustomScenario(const std::string& name) override {
        const auto found = std::ranges::find(customScenarios, name, &CustomScenario::CustomScenarioType);
        if (found == customScenarios.end()) return;
        if (currentScenario) FinishScenario(false);
        if (!found->AnalyticKey.empty()) TellOnce(*found);
        Begin(*found);
    }
    void TellOnce(const CustomScenario& scenario) {
        const std::string sent = "SendedEvent" + scenario.CustomScenarioType + scenario.AnalyticKey;
        if (preferenceManager->LoadValue(sent, false)) return;
        analyticsManager->SendEvent(AnalyticsEventType::TutorialStageStarted, scenario.AnalyticKey);
        preferenceManager->SaveValue(sent, true);
    }
    void StopCurrentScenario() override {
        if (currentScenario) FinishScenario(true);
    }
    void FinishScenario(bool wasSkipped) {
        if (wasSkipped || IsFinalScenarioElement()) {
            isTutorialActive = false;
            currentScenario->isPassed = true;
        }
        EndStep();
        currentScenario = nullptr;
        currentIndexInScenario = -1;
        RaiseEvent<TutorialScenarioEndEvent>({});
    }
    /// It may come again.
    void Abandon() {
        EndStep();
        currentScenario = nullptr;
        currentIndexInScenario = -1;
        isTutorialActive = false;
    }
    bool IsFinalScenarioElement() const override {
        return !currentScenario || currentIndexInScenario + 1 >= std::ssize(currentScenario->ScenarioElements);
    }

    // Their steps

    const TutorialScenarioElement& CurrentElement() const {
        return currentScenario->ScenarioElements.at(currentIndexInScenario);
    }
    void InitNextScenarioStep() {
        if (!currentScenario) return;
        if (IsFinalScenarioElement()) return FinishScenario(false);
        EndStep();
        ++currentIndexInScenario;
        const TutorialScenarioElement& element = CurrentElement();
        scenarionElementStartTime = GetTime().UnscaledNow();
        agentShow = element.UIElementKey == TutorialScenarioElement::NoneUIElement;
        isAgentUsed = agentShow;
        if (isAgentUsed) return;
        ExpectAgent();
        if (currentExpectedAgent || !currentScenario || element.SkipIfNotActivateAgent) return;
        LogError("Not found tutorial agent for key: " + element.UIElementKey + ".");
        FinishScenario(true);
    }
    /// What stands in a list may come later, or show something else by now.
    void ExpectAgent() {
        const std::string& key = CurrentElement().UIElementKey;
        if (currentExpectedAgent && currentExpectedAgent->GetAgentKey() == key) return;
        if (currentExpectedAgent) {
            std::exchange(currentExpectedAgent, {})->DisableAgent();
            HideHint();
        }
        currentExpectedAgent = FindAgent(key);
        if (!currentExpectedAgent) return;
        currentExpectedAgent->ActivateAgent();
        if (currentExpectedAgent->CanBeUsed()) TryToShowHint();
    }
    /// However it ends.
    void EndStep() {
        if (const Ref<BaseTutorialAgent> agent = std::exchange(currentExpectedAgent, {})) agent->DisableAgent();
        HideHint();
    }
    void SetPause(bool value) {
        if (std::exchange(isPausing, value) == value) return;
        value ? timeScaleManager->Pause(*this) : timeScaleManager->Resume(*this);
    }
    /// The game goes on without hints that can't be shown.
    void TryToShowHint() {
        if (!Guard(*this, "ShowHint", [this] { ShowHint(); })) StopCurrentScenario();
    }
    void ShowHint() {
        const TutorialScenarioElement& element = CurrentElement();
        if (!element.NotResetInputCallers) canvasManager->ResetAllActiveInputCallers();
        tutorialView->Open();
        tutorialView->SetPointerArea(currentExpectedAgent->Owner(), element.PointerType);
        tutorialView->SetAreaDescription(localizationManager->Translate(element.DescriptionKey),
                                         currentExpectedAgent->GetKeys());
        tutorialView->ToggleDescription(true);
        tutorialView->ToggleSkipTutorialButton(currentScenario->CanSkipped);
        agentShow = true;
        SetPause(element.PauseGame);
    }
    /// Time never waits for a hint that he doesn't see: he couldn't do what it says.
    void HideHint() {
        agentShow = false;
        SetPause(false);
        tutorialView->Close();
    }

    void OnFrame() override {
        if (!isTutorialActive || !currentScenario || currentIndexInScenario < 0) return;
        if (isGameTutorialProcessed) OfferToSkipStage();
        if (isAgentUsed) return;  // the quest says when it goes on
        ExpectAgent();
        if (!currentScenario) return;  // its hint can't be shown
        // What he has just got is presented first.
        if (rewardCutsceneView->IsActive()) scenarionElementStartTime = GetTime().UnscaledNow();
        const bool isUsable = currentExpectedAgent && currentExpectedAgent->CanBeUsed();
        const double waited = GetTime().UnscaledNow() - scenarionElementStartTime;
        const bool isSkipped = CurrentElement().SkipIfNotActivateAgent && waited > NotActiveTimeForSkipScenarionElement;
        if (!isUsable && (isSkipped || HasFoundAnotherWay())) InitNextScenarioStep();
    }
    /// To what the next hint points at.
    bool HasFoundAnotherWay() {
        if (CurrentElement().WaitSidedRelease || IsFinalScenarioElement()) return false;
        const std::string& next = currentScenario->ScenarioElements[currentIndexInScenario + 1].UIElementKey;
        const BaseTutorialAgent* const agent =
            next == TutorialScenarioElement::NoneUIElement ? nullptr : FindAgent(next);
        return agent && agent->CanBeUsed();
    }

    void SideRelease() override {
        if (currentScenario && CurrentElement().WaitSidedRelease) InitNextScenarioStep();
    }

    // Agents

    BaseTutorialAgent* FindAgent(const std::string& key) {
        std::erase_if(agents, [](const Ref<BaseTutorialAgent>& each) { return !each; });
        const auto found = std::ranges::find(agents, key, [](const auto& each) { return each->GetAgentKey(); });
        return found == agents.end() ? nullptr : found->Get();
    }
    void TutorialAgentResolved(BaseTutorialAgent& agent) override {
        const BaseTutorialAgent* const other = agent.GetAgentKey().empty() ? nullptr : FindAgent(agent.GetAgentKey());
        if (other)
            throw std::logic_error("Find dublicate tutorial keys on objects: " + other->Owner().Path() + " and " +
                                   agent.Owner().Path() + ".");
        agents.emplace_back(&agent);
    }
    void TutorialAgentFocus(BaseTutorialAgent& agent) override {
        if (currentExpectedAgent.Get() == &agent && isTutorialActive && !agentShow) TryToShowHint();
    }
    void TutorialAgentFocusLost(BaseTutorialAgent& agent) override {
        if (currentExpectedAgent.Get() == &agent && isTutorialActive && agentShow) HideHint();
    }
    void TutorialAgentProcessed(BaseTutorialAgent& agent) override {
        const bool isMeant = currentExpectedAgent.Get() == &agent;
        if (!isMeant || agent.GetAgentKey() != CurrentElement().UIElementKey) return;
        currentExpectedAgent = {};
        isAgentUsed = true;
        CurrentElement().WaitSidedRelease ? HideHint() : InitNextScenarioStep();
    }

    // What the player is spared

    void SkipTutorial() override {
        Abandon();
        startsScenarios = false;
    }
    /// He may know all this: after a while he can leave the stage out, and after two of them the rest.
    void OfferToSkipStage() {
        const bool isTimed = startStageTime >= 0 && IsInControl();
        const bool isLong = isTimed && GetTime().Now() - startStageTime > TimeForSkipGameTutorial;
        tutorialView->ToggleDebugGameTutorialSkipButton(isTimed && cheatManager->IsCheatActive());
        tutorialView->ToggleGameTutorialStageSkipButton(isLong);
        tutorialView->ToggleGameTutorialSkipButton(isLong && stagesSkipCount >= SkipsBeforeAll);
        if (isLong == tutorialView->IsActive() || agentShow) return;
        isLong ? tutorialView->Open() : tutorialView->Close();
        tutorialView->ToggleDescription(false);
        tutorialView->TogglePointer(false);
    }
    /// Nothing can be left out of a film, a talk or his death, nor from the menu.
    bool IsInControl() const {
        if (canvasManager->IsInGlobalView() || timeScaleManager->IsPause() || !missionPanelManager) return false;
        const IView* const content = missionPanelManager->GetCurrentOpenedContentView();
        return content && content->CanBeClosedWithBackButton();
    }
    void HideStageSkips() {
        tutorialView->ToggleGameTutorialStageSkipButton(false);
        tutorialView->ToggleGameTutorialSkipButton(false);
        tutorialView->ToggleDebugGameTutorialSkipButton(false);
    }
    void StageStarted() override { startStageTime = GetTime().Now(); }
    void ResetStageTime() override { startStageTime = -1; }

    void SkipGameTutorialStage() override {
        const std::string stage = currentScenario ? currentScenario->AnalyticKey : "";
        if (currentScenario) analyticsManager->SendEvent(AnalyticsEventType::TutorialStageSkiped, stage);
        HideStageSkips();
        ResetStageTime();
        ++stagesSkipCount;
        StopCurrentScenario();
        if (questManager) questManager->CompleteCurrentQuest();
    }
    void SkipGameTutorial() override {
        if (!isGameTutorialProcessed) return;
        isGameTutorialProcessed = false;
        StopCurrentScenario();
        HideStageSkips();
        EndGameTutorial();
        gameModeManager->RunGameMode(GameModeType::GlobalGame);
        canvasManager->OpenSceneView();
    }
    void CompleteGameTutorial() override {
        analyticsManager->SendEvent(AnalyticsEventType::TutorialFinished);
        EndGameTutorial();
    }
    void EndGameTutorial() {
        preferenceManager->SaveValue(Passed, true);
        startingKit.Give();
        TutorialRewardsReceived();
    }
    void GiveTutorialRewards() override {
        if (preferenceManager->LoadValue(RewardReceived, false)) return;
        startingKit.Give();
        TutorialRewardsReceived();
    }
    void TutorialRewardsReceived() override { preferenceManager->SaveValue(RewardReceived, true); }

    bool IsTutorialShowing() const override { return agentShow; }
    bool IsTutorialActive() const override { return isTutorialActive || isGameTutorialProcessed; }
};

}  // namespace Vontra::Zan::Global::Tutorial
