#include "quests/startpoints/StartRequests.h"

#include "quests/questmanager/StoryQuest.h"
#include "services/items/ShopItemInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

using enum CanStartQuestResult;

CanStartQuestResult StartRequests::CanStartFromMap(const StoryQuest& quest) const {
    const CanStartQuestResult place = AskPlace(quest);
    return place == StartAvaialble ? AskPolice() : place;
}
CanStartQuestResult StartRequests::CanStartFromOffer(const StoryQuest& quest) const {
    const CanStartQuestResult police = AskPolice();
    return police == StartAvaialble ? AskPlace(quest) : police;
}

/// The quest may take him to where it begins.
CanStartQuestResult StartRequests::AskPlace(const StoryQuest& quest) const {
    const Spot start = quest.StartPoint();
    if (!quest.Info().isNeedTeleportToStartPoint ||
        playerManager->IsCanTeleportPlayer(start.position, start.rotation, false)) {
        return StartAvaialble;
    }
    return currentActorProcessor->IsCurrentActorHasVehicle() ? NeedExitFromVehicle : Other;
}
CanStartQuestResult StartRequests::AskPolice() const {
    return policeManager->CurrentCriminalStars() > 0 ? NeedLeaveFromCops : StartAvaialble;
}

void StartRequests::Equip(QuestItem& item, const StoryQuest& quest, const std::string& chosen) const {
    if (!chosen.empty() && (quest.IsWeaponQuest() || quest.IsVehicleQuest()))
        item.Equip(databaseManager->GetInfo<ShopItemInfo>(chosen));
}

}  // namespace Vontra::Zan::Mission::QuestManager
