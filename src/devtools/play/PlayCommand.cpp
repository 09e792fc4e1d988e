#include <algorithm>
#include <cmath>
#include <cstdio>
#include <optional>

#include "core/ScriptCommands.h"
#include "devtools/play/GameHands.h"
#include "devtools/play/QuestDriver.h"
#include "devtools/play/QuestWalker.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "engine/ui/testing/ScreenProbe.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IQuestStarter.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/car/IGoToCarPlayerActor.h"

namespace Vontra::Zan::Mission::Duel {

/// Lets scripts play a quest as a person would who does what the marks on his screen tell him: `play 300` goes, drives,
/// fights, shoots and collects until it has ended, fails if it is lost or takes longer than 300 s, and tells how long
/// each task took. `play at DriveToPointTask 60` does so until it is that task's turn. With `play anyway` the script
/// goes on when he loses. `marks` tells what is marked.
class PlayCommand final : public ScriptCommands {
    COMPONENT()
    float FIELD(cruising, 18, "m/s");
    float FIELD(turning, 7, "m/s");  // before a corner
    LayerMask FIELD(vehicles);
    LayerMask FIELD(obstacles);
    LayerMask FIELD(covers);  // what he can't see through

    QuestNeighbours neighbours;
    Inject<IQuestStarter> questStarter;
    Inject<IDialogView> dialogView;

    std::optional<QuestEyes> eyes;
    std::optional<Fingers> fingers;
    std::optional<QuestWalker> walker;
    std::optional<QuestDriver> driver;
    std::optional<GameHands> games;

    bool isCalm = false;
    std::string lostQuest;
    QuestTask task;
    double start = -1;  // s; below 0: he doesn't play
    float healthLost = 0, lastHealth = 0;
    QuestTimer clock;  // as he has last seen it

    void PostResolved() override {
        eyes.emplace(GetWorld(), neighbours, covers);
        fingers.emplace(GetWorld());
        walker.emplace(GetWorld(), neighbours, *eyes, *fingers, vehicles);
        driver.emplace(GetWorld(), neighbours, *eyes, *fingers, obstacles, QuestDriver::Speeds{cruising, turning});
        games.emplace(GetWorld());
        neighbours.quests->AddListener<QuestFinishedEvent>(On<&PlayCommand::OnQuestFinished>(this));
        Add("play", [this](ScriptWords& words) {
            isCalm = words.TakeIf("anyway");
            const std::string goal = words.TakeIf("at") ? words.Text() : "";
            return Play(goal, words.Number());
        });
        Add("marks", [this](ScriptWords&) { TellMarks(); });
    }
    void OnQuestFinished(const QuestEventParameters& end) {
        if (start < 0) return;
        TellTask();
        char text[160];
        std::snprintf(text, sizeof text,
                      "%s is %s after %.0f s, he has lost %.0f health, the clock says %.0f s, %.0f stars",
                      end.QuestName.c_str(), end.IsCompleted ? "won" : "lost", GetTime().UnscaledNow() - start,
                      healthLost, clock.TimeLeft, std::ceil(clock.StarsCount));
        LogInfo(text);
        const int left = RoundToInt(driver->VehicleHealth());
        if (left > 0) LogInfo("his vehicle had " + std::to_string(left) + " % left");
        lostQuest = end.IsCompleted ? "" : end.QuestName;
    }
    void TellTask() const {
        char text[160];
        const Vec3 me = neighbours.player->GetPlayerPosition();
        std::snprintf(text, sizeof text, "%-32s %4.0f s, at %.0f %.0f %.0f", task.name.c_str(),
                      GetTime().UnscaledNow() - task.start, me.x, me.y, me.z);
        LogInfo(text);
    }

    CommandState Play(const std::string& goal, float seconds) {
        const double now = GetTime().UnscaledNow();
        if (start < 0) {
            if (!neighbours.quests->IsQuestActive()) return Fail("no quest runs");
            start = now;
            BeginTask(questStarter->GetCurrentTaskName());
            lostQuest.clear();
            healthLost = 0;
            driver->QuestBegins();
            clock = {};
        }
        if (const auto timer = neighbours.quests->GetQuestTimer()) clock = *timer;
        const std::string current = questStarter->GetCurrentTaskName();
        if (!current.empty() && current != task.name) {
            TellTask();
            BeginTask(current);
        }
        const bool isOver = !neighbours.quests->IsQuestActive() || current == goal;
        if (!isOver && now - start < seconds) {
            Act(now);
            return CommandState::Waiting;
        }
        LetGo();
        start = -1;
        if (!isOver) {
            TellTask();
            TellMarks();
            return Fail("the quest goes on, it is the turn of " + current);
        }
        if (!lostQuest.empty()) return Fail("he has lost " + lostQuest);
        return CommandState::Done;
    }
    void BeginTask(const std::string& name) {
        task = {name, GetTime().UnscaledNow(), neighbours.player->GetPlayerPosition(), {}};
        driver->TaskBegins();
    }
    CommandState Fail(const std::string& why) const {
        if (!isCalm) throw ScriptError(why);
        LogWarning(why);
        return CommandState::Done;
    }
    void TellMarks() const {
        for (const auto& [type, at] : neighbours.marks->GetShownMarks()) {
            LogInfo("marked " + type + " at " + std::to_string(RoundToInt(at.x)) + " " +
                    std::to_string(RoundToInt(at.y)) + " " + std::to_string(RoundToInt(at.z)));
        }
    }
    void LetGo() {
        games->LetGo();
        LeaveTheStreet();
        fingers->LetGo();
    }
    void LeaveTheStreet() {
        walker->LetGo();
        driver->LetGo();
    }

    void Act(double now) {
        FeelPain();
        if (games->IsPlaying()) {
            LeaveTheStreet();
            fingers->LetGo();
            return games->Frame();
        }
        games->LetGo();
        const bool isBusy = dialogView->IsActive() || GetTime().Scale() == 0 || neighbours.Does<IGoToCarPlayerActor>();
        if (isBusy || task.name == "GuidedShopTask" || task.name == "WaitEndTutorialTask") {
            LeaveTheStreet();
            return Answer(now);
        }
        const bool isFlying = neighbours.Does<IAircraftPlayerActor>() || neighbours.Does<IHelicopterPlayerActor>();
        if (isFlying || neighbours.player->IsPlayerCarDrive()) {
            walker->Pause();
            return driver->Frame(task);
        }
        driver->GotOut();
        walker->Frame(task);
    }
    void FeelPain() {
        const float health = neighbours.player->GetPlayerHP();
        if (health < lastHealth) walker->NoticeHurt();
        healthLost += Max(0, lastHealth - health);
        lastHealth = health;
    }
    /// He presses what a talk, a menu or a hint wants.
    void Answer(double now) {
        if (task.name == "GuidedShopTask") return FollowHint(now);
        if (task.name == "WaitEndTutorialTask") {
            const bool knowsAll = FindShown(GetWorld(), "SkipTutorialButton");
            return knowsAll ? fingers->Tap(Key::T, now, 1, 0.1) : FollowHint(now);
        }
        const bool isTalking = dialogView->IsActive();
        if (!isTalking && GetTime().Scale() != 0) return fingers->LetGo();  // he gets in: who moves changes his mind
        const bool isHint = FindShown(GetWorld(), "TutorialOverlay/DescriptionPanel");
        const bool isInMetro = FindShown(GetWorld(), "MetroBar/GetOut");
        // Talks and hints go on, menus end.
        const Key key = isTalking ? Key::Enter : isHint ? Key::MouseLeft : isInMetro ? Key::M : Key::Escape;
        fingers->Tap(key, now, 0.6, 0.1);
    }
    /// He presses the key that it names; in the market that is always Enter.
    void FollowHint(double now) {
        const ScreenProbe screen(GetWorld());
        const std::string name = screen.IsShown("DescriptionKeys") ? screen.Text("DescriptionKeys") : "Enter";
        if (name == LabelOf(Key::Tab)) return fingers->Tap(Key::Q, now, 1, 0.1);  // without the wheel
        const auto& keys = NamesOf(Key()).Members();
        const auto key = std::ranges::find(keys, name, [](const auto& each) { return LabelOf(Key(each.value)); });
        key != keys.end() ? fingers->Tap(Key(key->value), now, 1, 0.1) : fingers->LetGo();
    }
};

}  // namespace Vontra::Zan::Mission::Duel
