#include "quests/helpers/QuestTimerHelper.h"
#include "quests/tasks/AbstractTask.h"

// Time that passes, and time that runs out.
namespace Vontra::Zan::Mission::QuestManager::Tasks {

class EmptyWaitTask final : public AbstractTask {
    COMPONENT()
    float FIELD(waitTime, 2, "s", {0, 1e4});

    double finishTime = 0;

    void SetUpTask() override { finishTime = GetTime().Now() + waitTime; }
    void UpdateProcess() override {
        if (GetTime().Now() > finishTime) FinishTask();
    }
    bool LeadsOn() const override { return true; }
};

class StartQuestTimerTask final : public AbstractTask {
    COMPONENT()
    float FIELD(questTimeLimit, 5, "s", {0, 1e5});
    bool FIELD(failQuestIfTimeOver, true);

    void SetUpTask() override {
        QuestReferences->TimerHelper->SetQuestTime(questTimeLimit, failQuestIfTimeOver);
        FinishTask();
    }
};

class StopQuestTimerTask final : public AbstractTask {
    COMPONENT()
    void SetUpTask() override {
        QuestReferences->TimerHelper->StopTimer();
        FinishTask();
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager::Tasks
