#include "quests/startpoints/QuestCalls.h"

#include "quests/phone/IncomingCall.h"
#include "quests/questmanager/StoryQuest.h"

namespace Vontra::Zan::Mission::QuestManager {

const MapQuest* QuestCalls::Update(const std::vector<const MapQuest*>& quests, double now) {
    if (!playerManager->IsAlive()) return nullptr;
    for (const MapQuest* const quest : quests) {
        if (quest->HasLevels) continue;
        const QuestInfo& info = quest->Quest().Info();
        if (info.autoStartQuest) {
            if (CanGoThere(*quest)) return quest;
            AskHimToGetOff(now);
        }
        if (info.callToPlayer) Call(*quest, now);
    }
    return nullptr;
}

/// What he sits in can't come along. He hears of it once he has had time to get off by himself.
void QuestCalls::AskHimToGetOff(double now) {
    constexpr double Patience = 3, Pause = 20;  // s
    if (now > lastWait + 1) nextRequestTime = now + Patience;
    lastWait = now;
    if (now < nextRequestTime) return;
    nextRequestTime = now + Pause;
    gameMessages->CreateInGameMessage(localizationManager->Translate("Get off first"), MessageType::Undefined, {});
}

bool QuestCalls::CanGoThere(const MapQuest& quest) const {
    return playerManager->IsCanTeleportPlayer(quest.Place.position, {}, false);
}

void QuestCalls::Call(const MapQuest& quest, double now) {
    const auto next = nextCallTimes.find(quest.Id);
    if (next != nextCallTimes.end() && next->second >= now) return;
    if (!playerPhoneManager->CanCall(quest.Place.position) || !CanGoThere(quest)) return;
    const CallInfo& caller = quest.Quest().Info().callInfo;
    nextCallTimes[quest.Id] = now + random->Range(caller.MinDelay, caller.MaxDelay);
    playerPhoneManager->CallToPlayer({
        .ConfirmAction = [this, id = quest.Id] { mapUIController->SelectMark(id); },
        .Icon = caller.CallerIcon,
        .Message = localizationManager->Translate(caller.CallerName),
        .CallerPosition = quest.Place.position,
    });
}

}  // namespace Vontra::Zan::Mission::QuestManager
