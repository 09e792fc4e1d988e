#include <cstdio>
#include <string>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/objects/FindShown.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "services/items/Currencies.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Mission::Career {

/// Lets scripts play the story as one long game. `career GhettoLine/MainQuest 300` puts him where that quest begins and
/// plays it, as `play 300` does. He tries three times; then it is given to him. A line in the log tells how it went,
/// and what he is by then.
class CareerCommand final : public ScriptCommands {
    COMPONENT()
    int FIELD(tries, 3);

    Inject<IExpManager> expManager;
    Inject<IPlayerManager> playerManager;
    Inject<IQuestManager> questManager;
    Inject<IQuestStarter> questStarter;
    Inject<Global::Storage::IStorageManager> storageManager;

    enum class Stage { Windows, Begin, Play } stage = Stage::Windows;
    int tried = 0, deaths = 0;
    double start = 0;   // s
    double played = 0;  // s, in all quests so far

    void PostResolved() override {
        playerManager->AddListener<PlayerDieEvent>(On<&CareerCommand::CountDeath>(this));
        Add("career", [this](ScriptWords& words) {
            const std::string quest = words.Text();
            return Advance(quest, words.Number());
        });
    }

    void CountDeath() { ++deaths; }

    CommandState Advance(const std::string& quest, float seconds) {
        switch (stage) {
            case Stage::Windows:
                if (questManager->IsCurrentQuest(quest) || IsFree()) stage = Stage::Begin;
                return CommandState::Waiting;
            case Stage::Begin:
                if (tried++ == 0) deaths = 0;
                Begin(quest);
                start = GetTime().Now();
                stage = Stage::Play;
                return CommandState::Waiting;
            case Stage::Play:
                return Play(quest, seconds);
        }
        return CommandState::Done;
    }
    /// He takes what he is shown, and leaves all else, his car too.
    bool IsFree() {
        const bool isReward = FindShown(GetWorld(), "RewardCutscene") || FindShown(GetWorld(), "GameReward");
        const std::string key = isReward ? "Enter" : "Escape";
        if (Use("insist " + key + " GameBar 1") == CommandState::Waiting || playerManager->GetPlayerHP() <= 0)
            return false;
        return !playerManager->IsPlayerCarDrive() || Use("insist E StreetControls 1") == CommandState::Done;
    }
    CommandState Use(const std::string& command) { return GetWorld().Get<ScriptPlayer>().Use(command); }
    void Begin(const std::string& quest) {
        if (questManager->IsCurrentQuest(quest)) return;  // it began by itself
        const Vec3 place = questStarter->GetStartPoint(quest);
        playerManager->TeleportPlayer(place + Vec3::Up() * 0.2f, {}, true);
        questStarter->StartQuestNow(quest);
    }
    CommandState Play(const std::string& quest, float seconds) {
        if (questManager->IsQuestActive() && Use("play anyway " + std::to_string(seconds)) == CommandState::Waiting)
            return CommandState::Waiting;
        if (questManager->IsQuestActive()) {  // it has taken too long; some end with a talk
            questManager->FailCurrentQuest();
            return CommandState::Waiting;
        }
        const float taken = static_cast<float>(GetTime().Now() - start);
        played += taken;
        stage = Stage::Windows;
        const bool isWon = questManager->IsQuestFinished(quest);
        if (!isWon && tried < tries) return CommandState::Waiting;
        if (!isWon) Give(quest);
        Tell(quest, isWon, taken);
        tried = 0;
        return CommandState::Done;
    }
    void Give(const std::string& quest) {
        questStarter->StartQuestNow(quest);
        questManager->CompleteCurrentQuest();
    }
    void Tell(const std::string& quest, bool isWon, float taken) const {
        char text[240];
        std::snprintf(
            text, sizeof text,
            "career %-34s %s, try %d, %4.0f s, %d deaths, %3.0f min so far, level %d, power %.1f, money %d, gems %d",
            quest.c_str(), isWon ? "won  " : "given", tried, taken, deaths, played / 60, expManager->GetCurrentLevel(),
            playerManager->GetPlayerPower(), storageManager->GetItemCount(Currencies::Money),
            storageManager->GetItemCount(Currencies::Gems));
        LogInfo(text);
    }
};

}  // namespace Vontra::Zan::Mission::Career
