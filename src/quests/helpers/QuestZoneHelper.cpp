#include "quests/helpers/QuestZoneHelper.h"

#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestZoneHelper::SetQuestZone(Vec3 point, float radius, float failRadius) {
    if (questZoneID == -1) questZoneID = runtimeGeneratorID->GetUniqueID();
    activeQuestZone = {point, radius, failRadius};
    exitFromQuestZoneTime = Inside;
}

void QuestZoneHelper::RemoveQuestZone() {
    activeQuestZone.reset();
    exitFromQuestZoneTime = Inside;
    commonGameUIController->SetQuestZoneTimer(ICommonGameUIController::NoQuestZoneTimer);
}

void QuestZoneHelper::SetZoneColor(Color color) { questZoneMapColor = color; }

void QuestZoneHelper::UpdateProcess() {
    if (!activeQuestZone) return;
    const QuestZone& zone = *activeQuestZone;
    mapManager->SetMapIconCircle(questZoneID, zone.Point, zone.Radius, questZoneMapColor);
    const float distance = Distance(playerManager->GetPlayerPosition().Flat(), zone.Point.Flat());
    if (distance <= zone.Radius) {
        exitFromQuestZoneTime = Inside;
        return commonGameUIController->SetQuestZoneTimer(ICommonGameUIController::NoQuestZoneTimer);
    }
    if (exitFromQuestZoneTime == Inside) exitFromQuestZoneTime = time->Now();
    const float left = AvailableTimeOutOfQuestZone - (time->Now() - exitFromQuestZoneTime);
    const bool isTooFar = zone.FailRadius > -1 && distance > zone.Radius + zone.FailRadius;
    if (isTooFar || left < 0) return QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::WentAway);
    commonGameUIController->SetQuestZoneTimer(left);
}

void QuestZoneHelper::ResetHelper() {
    if (activeQuestZone) RemoveQuestZone();
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
