#include "world/area/AreaNotices.h"

#include <utility>

#include "core/extensions/Formatted.h"
#include "engine/base/TimeSpan.h"
#include "engine/math/Scalar.h"
#include "ui/map/IMapUIController.h"
#include "world/area/AreaInfo.h"

namespace Vontra::Zan::Mission::Area {

namespace {

/// How much of his name is made, in steps that are worth a word.
int Percents(const AreaInfo& area, int reputation) {
    constexpr int AreaReputationPercentsForNotification[] = {5, 25, 50, 90, 100};
    const int share = RoundToInt(static_cast<float>(reputation) / static_cast<float>(area.maxReputationValue) * 100);
    int reached = 0;
    for (const int step : AreaReputationPercentsForNotification) {
        if (step <= share) reached = step;
    }
    return reached;
}

/// "1 Hours 2 Minutes 5 Seconds", in his language and without what is 0.
std::string TimeSpanToStringCustom(ILocalizationManager& localization, int seconds) {
    const TimeSpan span = TimeSpan::FromSeconds(seconds);
    std::string text;
    const auto add = [&](int count, const char* unit) {
        if (count > 0) text += (text.empty() ? "" : " ") + std::to_string(count) + " " + localization.Translate(unit);
    };
    add(span.Days(), "Days");
    add(span.Hours(), "Hours");
    add(span.Minutes(), "Minutes");
    add(span.Seconds(), "Seconds");
    return text;
}

}  // namespace

AreaNotices::AreaNotices() = default;

GameNotificationParametrs AreaNotices::Notice(const AreaInfo& area, int areaId, std::string text) {
    constexpr int Priority = 120;
    GameNotificationParametrs notice(
        area.gangSprite, std::move(text), [this, areaId] { mapUIController->SelectMark(areaId); },
        EventContextType::Scene, {}, Priority);
    notice.ViewParams.ButtonText = "VIEW";
    notice.ViewParams.CanSwipeRemove = true;
    notice.NeedTranslateText = false;
    return notice;
}

void AreaNotices::ReputationChanged(const AreaInfo& area, int areaId, int oldReputation, int newReputation) {
    const int percents = Percents(area, newReputation);
    if (Percents(area, oldReputation) >= percents) return;
    GameNotificationParametrs notice =
        Notice(area, areaId,
               Formatted(localizationManager->Translate("AreaReputationIncreasedNotificationKey"),
                         {localizationManager->Translate(area.titleNameKey), std::to_string(percents)}));
    int& id = shown[&area].reputation;
    notice.ID = id;
    notice.RemoveAfterLostFocus = true;  // he has nothing to do about it
    id = gameNotificationsManager->RegisterGameNotification(std::move(notice));
}

void AreaNotices::CaptureStarted(const AreaInfo& area, int areaId) {
    GameNotificationParametrs notice =
        Notice(area, areaId,
               Formatted(localizationManager->Translate("AreaStartCaprtureNoticationKey"),
                         {localizationManager->Translate(area.titleNameKey),
                          TimeSpanToStringCustom(*localizationManager, area.lightGreenTimer)}));
    notice.RemoveCallback = [this, &area] { shown[&area].capture = GameNotificationParametrs::NewId; };
    shown[&area].capture = gameNotificationsManager->RegisterGameNotification(std::move(notice));
}

void AreaNotices::CaptureEnded(const AreaInfo& area) {
    const int id = std::exchange(shown[&area].capture, GameNotificationParametrs::NewId);
    if (id != GameNotificationParametrs::NewId) gameNotificationsManager->RemoveGameNotification(id);
}

}  // namespace Vontra::Zan::Mission::Area
