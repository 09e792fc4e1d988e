#include "quests/helpers/QuestFailTasksHelper.h"
#include "quests/helpers/QuestScoreHelper.h"
#include "quests/helpers/QuestStopwatchHelper.h"
#include "quests/tasks/AbstractTask.h"
#include "quests/tasks/ScoreByTime.h"

// How fast he was, and what happens when he wasn't.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

class StartStopwatchTask final : public AbstractTask {
    COMPONENT()
    std::vector<ScoreByTime> FIELD(scoreSettings);
    bool FIELD(showOnUI);
    bool FIELD(notShowStarsOnTimer);

    void SetUpTask() override {
        QuestReferences->StopwatchHelper->StartStopwatch(scoreSettings, showOnUI, !notShowStarsOnTimer);
        FinishTask();
    }
    bool LeadsOn() const override { return true; }
};

class StopStopwatchAndSetScoreTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        const int score = QuestReferences->StopwatchHelper->GetResultedScore();
        QuestReferences->StopwatchHelper->ResetHelper();
        QuestReferences->ScoreHelper->SetScore(score);
        FinishTask();
    }
};

/// From here on a lost quest ends with these tasks.
class SetFailTasksTask final : public AbstractTask {
    COMPONENT()
    std::vector<Ref<AbstractTask>> FIELD(failTasks);

    void SetUpTask() override {
        std::vector<AbstractTask*> tasks;
        for (const Ref<AbstractTask>& each : failTasks) tasks.push_back(&*each);
        QuestReferences->FailTasksHelper->SetFailsTasks(tasks);
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
