#include <algorithm>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/rewardui/IGameRewardView.h"
#include "quests/stars/IGameStarsView.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What scripts can do with quests:
///     quest HomeLine/Begin2          begins it, wherever he is
///     quest won | quest lost         ends the one that runs
///     quest at KillQuestNPCTask 60   waits until it is that task's turn, for at most so many seconds
///     quest all                      wins all that are offered, and those that this opens, and tells when which came
///     quest over 60                  waits until it has ended, for at most so many seconds
///     finished HomeLine/Begin2       fails before he has completed it
///     offered HomeLine/Begin2        fails unless it can begin now; alone it tells what can
///     runs HomeLine/Begin2           fails unless it does
/// While they wait, they press Enter whenever somebody talks.
class QuestCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;
    Inject<IGameStarsView> gameStarsView;
    Inject<IGameRewardView> gameRewardView;
    Inject<IDialogView> dialogView;

    double patienceEnds = 0;
    HeldKeys held;
    std::vector<std::string> seen, tried;
    int idleFrames = 0;

    CommandState Wait() {
        held.Hold(GetWorld().Get<Input>(), Key::Enter, dialogView->IsActive() && !held.Any());
        return CommandState::Waiting;
    }
    CommandState EndWait() {
        held.HoldOnly(GetWorld().Get<Input>(), {});
        patienceEnds = 0;
        return CommandState::Done;
    }

    CommandState WaitForTask(const std::string& task, float seconds) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        const std::string now = questStarter->GetCurrentTaskName();
        if (now != task && !now.empty() && GetTime().Now() < patienceEnds) return Wait();
        EndWait();
        if (now != task) throw ScriptError(now.empty() ? "no quest runs" : "it is the turn of " + now);
        return CommandState::Done;
    }
    CommandState WaitForTheEnd(float seconds) {
        if (patienceEnds == 0) patienceEnds = GetTime().Now() + seconds;
        if (questManager->IsQuestActive() && GetTime().Now() < patienceEnds) return Wait();
        EndWait();
        if (questManager->IsQuestActive()) throw ScriptError("the quest goes on");
        return CommandState::Done;
    }
    bool CloseWindows() {
        for (IView* const view : {static_cast<IView*>(&*gameStarsView), static_cast<IView*>(&*gameRewardView)}) {
            if (!view->IsActive()) continue;
            view->Close();
            return true;
        }
        return false;
    }
    void TellNewOffers() {
        for (const std::string& quest : questStarter->GetOfferedQuests()) {
            if (std::ranges::count(seen, quest) > 0) continue;
            seen.push_back(quest);
            LogInfo(quest + " is offered");
        }
    }
    /// One a frame: the next ones are offered in the frame after.
    CommandState WinAll() {
        constexpr int Patience = 3;  // frames without a new one
        if (CloseWindows()) return CommandState::Waiting;
        TellNewOffers();
        for (const std::string& quest : questStarter->GetOfferedQuests()) {
            if (questManager->IsQuestFinished(quest) || std::ranges::count(tried, quest) > 0) continue;
            tried.push_back(quest);
            idleFrames = 0;
            if (!questStarter->HasQuest(quest)) continue;
            questStarter->StartQuestNow(quest);
            const bool begins = questManager->IsCurrentQuest(quest);
            questManager->CompleteCurrentQuest();
            LogInfo(quest + (begins ? " is won" : " doesn't begin"));
            return CommandState::Waiting;
        }
        if (++idleFrames < Patience) return CommandState::Waiting;
        idleFrames = 0;
        tried.clear();
        return CommandState::Done;
    }
    void PostResolved() override {
        Add("quest", [this](ScriptWords& words) {
            const std::string what = words.Text();
            if (what == "won") {
                questManager->CompleteCurrentQuest();
            } else if (what == "lost") {
                questManager->FailCurrentQuest(QuestLoss::Other);
            } else if (what == "at") {
                const std::string task = words.Text();
                return WaitForTask(task, words.Number());
            } else if (what == "all") {
                return WinAll();
            } else if (what == "over") {
                return WaitForTheEnd(words.Number());
            } else {
                questStarter->StartQuestNow(what);
            }
            return CommandState::Done;
        });
        Add("offered", [this](ScriptWords& words) {
            const std::vector<std::string> offered = questStarter->GetOfferedQuests();
            std::string all;
            for (const std::string& each : offered) all += " " + each;
            if (!words.Any()) return LogInfo("offered:" + all);
            const std::string quest = words.Text();
            if (std::ranges::count(offered, quest) == 0) throw ScriptError(quest + " isn't offered, but" + all);
        });
        Add("runs", [this](ScriptWords& words) {
            const std::string quest = words.Text();
            if (!questManager->IsCurrentQuest(quest)) throw ScriptError(quest + " doesn't run");
        });
        Add("finished", [this](ScriptWords& words) {
            const std::string quest = words.Text();
            if (!questManager->IsQuestFinished(quest)) throw ScriptError(quest + " isn't finished");
        });
    }
};

}  // namespace Vontra::Zan::Mission::QuestManager
