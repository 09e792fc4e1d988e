#include "progression/buildings/BuildingNotices.h"

#include "core/extensions/Formatted.h"

namespace Vontra::Zan::Global::Buildings {

namespace {

struct Wording {
    const char* text;
    int priority;
};

Wording WordingOf(BuildingNotificationType type) {
    switch (type) {
        case BuildingNotificationType::IncomeReady:
            return {"BuildingIncomeReadyNotificationKey", 110};
        case BuildingNotificationType::Upgraded:
            return {"BuildingUpgradedNotificationKey", 40};
        case BuildingNotificationType::AvailableForBuild:
            break;
    }
    return {"BuildingAvailableForBuildNotificationKey", 30};
}

}  // namespace

void BuildingNotices::Add(const Building& building, BuildingNotificationType type) {
    if (!created.insert({building.ID, type}).second) return;
    const Wording wording = WordingOf(type);
    GameNotificationParametrs notice(
        mapMarks->GetSpriteForMapMark(building.Info->mapIconType),
        Formatted(localizationManager->Translate(wording.text),
                  {localizationManager->Translate(building.Info->nameKey)}),
        [this, id = building.ID] { mapUIController->SelectMark(id); }, EventContextType::Scene, {}, wording.priority);
    notice.ViewParams.ButtonText = "VIEW";
    notice.ViewParams.CanSwipeRemove = true;
    notice.NeedTranslateText = false;
    notice.RemoveAfterLostFocus = type == BuildingNotificationType::Upgraded;  // he has nothing to do about it
    if (type != BuildingNotificationType::Upgraded) notice.ID = building.ID;
    gameNotificationsManager->RegisterGameNotification(std::move(notice));
}

void BuildingNotices::Reset(const Building& building, BuildingNotificationType type) {
    if (created.erase({building.ID, type}) > 0) Remove(building);
}

}  // namespace Vontra::Zan::Global::Buildings
