#include "quests/startpoints/QuestCalls.h"

#include "quests/phone/IncomingCall.h"
#include "quests/questmanager/StoryQuest.h"

namespace Vontra::Zan::Mission::QuestManager {

const MapQuest* QuestCalls::Update(const std::vector<const MapQuest*>& quests, double now) {
    if (!playerManager->IsAlive()) return nullptr;
    for (const MapQuest* const quest : quests) {
        if (quest->HasLevels) continue;
        const QuestInfo& info = quest->Quest().Info();
        if (info.autoStartQuest && CanGoThere(*quest)) return quest;
        if (info.callToPlayer) Call(*quest, now);
    }
    return nullptr;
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
