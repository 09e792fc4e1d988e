#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <string>
#include <utility>
#include <vector>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/objects/FindShown.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/questmanager/QuestLoss.h"
#include "services/items/Currencies.h"
#include "services/items/ItemInfo.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Career {

/// Lets scripts play the story as one long game. `career GhettoLine/MainQuest 300` lets him go shopping, puts him where
/// that quest begins, and plays it, as `play 300` does. He tries three times; then it is given to him. A line in the
/// log tells how it went, and what he is by then. `earn Rifles 1` repeats won jobs until he can pay for one of that
/// tier.
class CareerCommand final : public ScriptCommands {
    COMPONENT()
    int FIELD(tries, 3);

    Inject<IExpManager> expManager;
    Inject<IPlayerManager> playerManager;
    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;
    Inject<Global::Storage::IStorageManager> storageManager;

    enum class Stage { Windows, Prepare, Play } stage = Stage::Windows;
    static constexpr size_t Patience = 10;  // jobs that he does again for one thing

    std::string job;  // that he does again
    size_t repeated = 0;
    std::string shopping = "shopping";
    int tried = 0, deaths = 0;
    bool isWon = false;
    double start = 0;     // s
    float taken = 0;      // s, by the last try
    double played = 0;    // s, in all quests so far
    double askAgain = 0;  // s
    double nextMove = 0;  // s
    bool isOnHisWay = false;
    HeldKeys fingers;

    void PostResolved() override {
        playerManager->AddListener<PlayerDieEvent>(On<&CareerCommand::CountDeath>(this));
        Add("career", [this](ScriptWords& words) {
            const std::string quest = words.Text();
            const bool isNew = stage == Stage::Windows && tried == 0;
            if (isNew && questManager->IsQuestFinished(quest)) return CommandState::Done;
            return Advance(quest, words.Number());
        });
        Add("earn", [this](ScriptWords& words) {
            const std::string category = words.Text();
            return Earn(category, static_cast<int>(words.Number()));
        });
        questManager->AddListener<QuestFinishedEvent>(On<&CareerCommand::OnQuestFinished>(this));
    }

    void CountDeath() { ++deaths; }
    void OnQuestFinished(const QuestEventParameters& end) { isWon = end.IsCompleted; }

    /// That he has won and can do again, of the area that pays best.
    std::vector<std::string> WonJobs() const {
        const std::vector<std::string> offered = questStarter->GetOfferedQuests();
        std::vector<std::string> jobs;
        for (const char* const area : {"DesertLine/", "EliteLine/", "BeachLine/", "GhettoLine/"}) {
            std::ranges::copy_if(offered, std::back_inserter(jobs), [&](const std::string& each) {
                const bool isJob = each.ends_with("/Easy") || each.ends_with("/Medium");
                return isJob && each.starts_with(area) && questManager->IsQuestFinished(each);
            });
            if (!jobs.empty()) break;
        }
        return jobs;
    }
    CommandState Earn(const std::string& category, int tier) {
        constexpr double Offers = 3;  // s, until they are there again
        if (job.empty()) {
            if (stage == Stage::Windows && tried == 0 && !IsFree()) askAgain = GetTime().Now() + Offers;
            if (GetTime().Now() < askAgain) return CommandState::Waiting;
            shopping = "shopping " + category + " " + std::to_string(tier);
            Use(shopping);
            const auto type = static_cast<MarketCategoryType>(NamesOf(MarketCategoryType{}).Find(category)->value);
            const bool hasIt = storageManager->IsHaveAnyBoughtItemByCategory(type, tier);
            const std::vector<std::string> jobs = WonJobs();
            if (hasIt || jobs.empty() || repeated == Patience) {
                if (!hasIt) LogWarning("career: he goes on without better " + category);
                repeated = 0;
                shopping = "shopping";
                return CommandState::Done;
            }
            job = jobs[repeated++ % jobs.size()];
        }
        constexpr float Long = 300;  // s
        if (Advance(job, Long) == CommandState::Done) job.clear();
        return CommandState::Waiting;
    }

    CommandState Advance(const std::string& quest, float seconds) {
        if (stage == Stage::Play) return Play(quest, seconds);
        if (tried == 0) deaths = 0;
        if (questManager->IsCurrentQuest(quest)) {  // it began by itself
            Begin();
        } else if (!IsFree()) {
            return CommandState::Waiting;
        } else if (tried == tries) {
            Give(quest);
            return End(quest, false);
        } else if (stage == Stage::Windows) {
            Use(shopping);
            stage = Stage::Prepare;
        } else if (IsWell() && IsAt(questStarter->GetStartPoint(quest))) {
            Begin();
            questStarter->StartQuestNow(quest);
        }
        return CommandState::Waiting;
    }
    /// He takes as long as by car. Whoever still lies there, or stands on his skateboard, can't be put elsewhere yet.
    bool IsAt(Vec3 place) {
        constexpr float Near = 3;        // m
        constexpr float Speed = 10;      // m/s, as the crow flies
        constexpr double Between = 1.5;  // s
        const double now = GetTime().Now();
        if (now < nextMove) return false;
        const float way = Distance(playerManager->GetPlayerPosition(), place);
        if (way < Near) {
            isOnHisWay = false;
            return true;
        }
        if (!std::exchange(isOnHisWay, true)) {
            nextMove = now + way / Speed;
            return false;
        }
        nextMove = now + Between;
        if (!playerManager->TeleportPlayer(place + Vec3::Up() * 0.2f, {}, true)) Use("insist E StreetControls 1");
        return false;
    }
    void Begin() {
        isWon = false;
        ++tried;
        start = GetTime().Now();
        stage = Stage::Play;
    }
    /// He takes what he is shown, and leaves all else, his car too.
    bool IsFree() {
        const bool isReward = FindShown(GetWorld(), "RewardCutscene") || FindShown(GetWorld(), "GameReward");
        const std::string key = isReward ? "Enter" : "Escape";
        if (Use("insist " + key + " GameBar 1") == CommandState::Waiting || playerManager->GetPlayerHP() <= 0)
            return false;
        if (GetTime().Scale() == 0) {  // a hint, or a question
            const bool isHint = FindShown(GetWorld(), "TutorialOverlay/DescriptionPanel");
            const bool presses = std::fmod(GetTime().UnscaledNow(), 1) < 0.1;
            fingers.HoldOnly(GetWorld().Get<Input>(),
                             presses ? std::vector{isHint ? Key::MouseLeft : Key::Escape} : std::vector<Key>());
            return false;
        }
        return !playerManager->IsPlayerCarDrive() || Use("insist E StreetControls 1") == CommandState::Done;
    }
    CommandState Use(const std::string& command) { return GetWorld().Get<ScriptPlayer>().Use(command); }
    /// Or out of kits.
    bool IsWell() {
        constexpr float Well = 0.7f;     // of his health
        constexpr double Between = 1.5;  // s
        const bool isWell = playerManager->GetPlayerHP() >= playerManager->GetPlayerMaxHP() * Well ||
                            storageManager->GetItemCount(ItemNames::SmallMedkit) == 0;
        const bool presses = !isWell && std::fmod(GetTime().Now(), Between) < 0.1;
        fingers.HoldOnly(GetWorld().Get<Input>(), presses ? std::vector{Key::H} : std::vector<Key>());
        return isWell;
    }
    CommandState Play(const std::string& quest, float seconds) {
        const bool looks = std::fmod(GetTime().UnscaledNow(), 1) < GetTime().UnscaledDelta();
        if (looks) Use("shopping bullets");  // his screen tells him when he has none
        if (Use("play anyway " + std::to_string(seconds)) == CommandState::Waiting) return CommandState::Waiting;
        if (questManager->IsQuestActive()) {  // it has taken too long; some end with a talk
            questManager->FailCurrentQuest(QuestLoss::Other);
            return CommandState::Waiting;
        }
        taken = static_cast<float>(GetTime().Now() - start);
        played += taken;
        stage = Stage::Windows;
        return isWon ? End(quest, true) : CommandState::Waiting;
    }
    CommandState End(const std::string& quest, bool isEarned) {
        Tell(quest, isEarned);
        tried = 0;
        return CommandState::Done;
    }
    void Give(const std::string& quest) {
        questStarter->StartQuestNow(quest);
        questManager->CompleteCurrentQuest();
    }
    void Tell(const std::string& quest, bool isEarned) const {
        char text[240];
        std::snprintf(
            text, sizeof text,
            "career %-34s %s, try %d, %4.0f s, %d deaths, %3.0f min so far, level %d, power %.1f, money %d, gems %d",
            quest.c_str(), isEarned ? "won  " : "given", tried, taken, deaths, played / 60,
            expManager->GetCurrentLevel(), playerManager->GetPlayerPower(),
            storageManager->GetItemCount(Currencies::Money), storageManager->GetItemCount(Currencies::Gems));
        LogInfo(text);
    }
};

}  // namespace Vontra::Zan::Mission::Career
