#include "core/ScriptCommands.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What scripts can do with quests:
///     quest HomeLine/Begin2          begins it, wherever he is
///     quest won | quest lost         ends the one that runs
///     quest at KillQuestNPCTask 60   waits until it is that task's turn, for at most so many seconds
///     quest over 60                  waits until it has ended, for at most so many seconds
///     finished HomeLine/Begin2       fails before he has completed it
class QuestCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;

    double patienceEnds = 0;

    CommandState WaitForTask(const std::string& task, float seconds) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        const std::string now = questStarter->GetCurrentTaskName();
        if (now != task && !now.empty() && GetTime().Now() < patienceEnds) return CommandState::Waiting;
        patienceEnds = 0;
        if (now != task) throw ScriptError(now.empty() ? "no quest runs" : "it is the turn of " + now);
        return CommandState::Done;
    }
    CommandState WaitForTheEnd(float seconds) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        if (questManager->IsQuestActive() && GetTime().Now() < patienceEnds) return CommandState::Waiting;
        patienceEnds = 0;
        if (questManager->IsQuestActive()) throw ScriptError("the quest goes on");
        return CommandState::Done;
    }
    void PostResolved() override {
        Add("quest", [this](ScriptWords& words) {
            const std::string what = words.Text();
            if (what == "won") {
                questManager->CompleteCurrentQuest();
            } else if (what == "lost") {
                questManager->FailCurrentQuest();
            } else if (what == "at") {
                const std::string task = words.Text();
                return WaitForTask(task, words.Number());
            } else if (what == "over") {
                return WaitForTheEnd(words.Number());
            } else {
                questStarter->StartQuestNow(what);
            }
            return CommandState::Done;
        });
        Add("finished", [this](ScriptWords& words) {
            const std::string quest = words.Text();
            if (!questManager->IsQuestFinished(quest)) throw ScriptError(quest + " isn't finished");
        });
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager
