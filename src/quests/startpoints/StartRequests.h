#pragma once

#include <string>

#include "core/container/Inject.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/CanStartQuestResult.h"
#include "quests/questmanager/QuestItem.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Whether he may begin a quest here and now, and what he takes along on it.
class StartRequests {
public:
    // Where both the place and the police are against it, the map tells of the place, an offer of the police.
    CanStartQuestResult CanStartFromMap(const StoryQuest& quest) const;
    CanStartQuestResult CanStartFromOffer(const StoryQuest& quest) const;
    /// Empty: he leaves it to the quest.
    void Equip(QuestItem& item, const StoryQuest& quest, const std::string& chosen) const;

private:
    CanStartQuestResult AskPlace(const StoryQuest& quest) const;
    CanStartQuestResult AskPolice() const;

    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPoliceManager> policeManager;
    Inject<IDatabaseManager> databaseManager;
};

}  // namespace Vontra::Zan::Mission::QuestManager
