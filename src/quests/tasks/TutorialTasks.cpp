#include "player/slots/ISlotsManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/tasks/AbstractTask.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/timemanager/ITimeManager.h"
#include "services/tutorial/ITutorialManager.h"
#include "ui/options/IFPSMetricManager.h"

// Hints that lead a new player through the game, and how his first mission ends.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

/// The quest goes on meanwhile.
class CustomScenarioTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(CustomScenarioType, "", "CustomTutorialScenario");

    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        tutorialManager->RunCustomScenario(CustomScenarioType);
        FinishTask();
    }
};

/// Without it the quest is lost.
class CustomScenarioCheckAbilityTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(AbilityName, "", "AbilityName");

    Inject<ISlotsManager> slotsManager;

    void SetUpTask() override {
        if (slotsManager->IsItemEquipped(AbilityName)) return FinishTask();
        QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::ThingLeftBehind);
    }
};

class StopTutorialScenarioTask final : public AbstractTask {
    COMPONENT()
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        tutorialManager->StopCurrentScenario();
        FinishTask();
    }
};

/// What the current hint has waited for has happened.
class TutorialManagerReleaseTask final : public AbstractTask {
    COMPONENT()
    Inject<ITutorialManager> tutorialManager;

    bool hasReleased = false;  // whoever has left his car comes here again

    void SetUpTask() override {
        if (!std::exchange(hasReleased, true)) tutorialManager->SideRelease();
        FinishTask();
    }
};

class WaitEndTutorialTask final : public AbstractTask {
    COMPONENT()
    Inject<ITutorialManager> tutorialManager;

    void UpdateProcess() override {
        if (!tutorialManager->IsTutorialActive()) FinishTask();
    }
};

class TutorialStageStartedTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(resetTime);  // only that: the stage goes on

    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        resetTime ? tutorialManager->ResetStageTime() : tutorialManager->StageStarted();
        FinishTask();
    }
};

class SkipGameTutorialTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(onlyForNoConnection);

    Inject<ITimeManager> timeManager;
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        if (!onlyForNoConnection || !timeManager->GetServerTime()) tutorialManager->SkipGameTutorial();
        FinishTask();
    }
};

class GameTutorialCompleteTask final : public AbstractTask {
    COMPONENT()
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        tutorialManager->CompleteGameTutorial();
        FinishTask();
    }
};

class SetTutorialRewardsReceivedTask final : public AbstractTask {
    COMPONENT()
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override {
        tutorialManager->TutorialRewardsReceived();
        FinishTask();
    }
};

/// Without a server that knows the time, the quest ends here. Just after the start it is waited for.
class FinishQuestIfNoConnectionTask final : public AbstractTask {
    COMPONENT()
    bool FIELD(failQuest);  // else it counts as done
    bool FIELD(giveTutorialRewardsIfNoConnection);

    Inject<ITimeManager> timeManager;
    Inject<ITutorialManager> tutorialManager;

    void SetUpTask() override { UpdateProcess(); }
    void UpdateProcess() override {
        if (timeManager->GetServerTime()) return FinishTask();
        if (!timeManager->IsInited()) return;
        IQuestManager& quests = *QuestReferences->QuestManagerInstance;
        failQuest ? quests.FailCurrentQuest(QuestLoss::Other) : quests.CompleteCurrentQuest();
        if (giveTutorialRewardsIfNoConnection) tutorialManager->GiveTutorialRewards();
    }
};

namespace {

ENUM(MetricState, Start = 0, End = 1)

}  // namespace

/// Measures how fast this machine draws the city, between a start and an end.
class FPSMetricQuestTask final : public AbstractTask {
    COMPONENT()
    MetricState FIELD(targetMetricState);

    Inject<IFPSMetricManager> fpsMetricManager;

    void SetUpTask() override {
        targetMetricState == MetricState::Start ? fpsMetricManager->StartMetric() : fpsMetricManager->EndMetric();
        FinishTask();
    }
};

class RunGameModeTask final : public AbstractTask {
    COMPONENT()
    std::string FIELD(modeType, "", "GameModeName");

    Inject<ICanvasManager> canvasManager;
    Inject<IGameModeManager> gameModeManager;

    void SetUpTask() override {
        FinishTask();  // first: the mode takes the quest away
        gameModeManager->RunGameMode(modeType);
        canvasManager->OpenSceneView();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
