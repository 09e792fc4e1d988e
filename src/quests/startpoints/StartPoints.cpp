#include "quests/startpoints/StartPoints.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "quests/questmanager/StoryQuest.h"
#include "world/area/AreaInfo.h"

namespace Vontra::Zan::Mission::QuestManager {

void StartPoints::AddLine(const QuestLineInfo& info, const Finder& find) {
    Line& line = lines.emplace_back();
    line.marker = info.questLineStartPoint;
    for (const auto& each : info.questList) {
        std::vector<StoryQuest*> levels;
        if (const auto* const group = dynamic_cast<const QuestWithDifficultsInfo*>(each.get())) {
            for (const std::string& level : group->questParts) levels.push_back(find(level));
        } else {
            levels.push_back(find(each->questId));
        }
        std::erase(levels, nullptr);  // those with mistakes in them were left out
        if (levels.empty()) continue;
        line.quests.push_back(
            std::make_unique<const MapQuest>(*each, std::move(levels), runtimeGeneratorID->GetUniqueID()));
    }
}

void StartPoints::Want(const std::string& quest) {
    if (!IsWanted(quest)) wanted.push_back(quest);
    Refresh();
}
void StartPoints::NoLongerWant(const std::string& quest) {
    std::erase(wanted, quest);
    Refresh();
}
bool StartPoints::IsWanted(const std::string& quest) const { return std::ranges::count(wanted, quest) > 0; }

void StartPoints::Update(const Finished& isFinished, const QuestCards& cards) {
    if (!std::exchange(isOutdated, false)) return;
    std::vector<Point> before = std::exchange(points, {});
    offered.clear();
    for (const Line& line : lines) {
        for (const MapQuest* const quest : StartableOf(line, isFinished)) {
            const auto same = std::ranges::find(before, quest, &Point::quest);
            points.push_back(same != before.end() ? *same : PutUp(*quest, line.marker));
            if (same != before.end()) before.erase(same);
            offered.push_back(quest);
        }
    }
    for (const Point& point : before) Remove(point);
    for (Point& point : points) point.badges = cards.Badges(*point.quest);
    next = Next(isFinished);
}

/// Those that are wanted, those that can be repeated, and the first one that he hasn't finished.
std::vector<const MapQuest*> StartPoints::StartableOf(const Line& line, const Finished& isFinished) const {
    std::vector<const MapQuest*> startable;
    for (const auto& quest : line.quests) {
        if (IsWanted(quest->Info.questId) || (quest->IsRepeatable() && quest->CanBegin())) {
            startable.push_back(quest.get());
        } else if (!isFinished(quest->Info.questId) && !quest->IsManual()) {
            if (quest->CanBegin()) startable.push_back(quest.get());
            break;
        }
    }
    return startable;
}

/// The story comes first. An area that he can take over has a notice already.
const MapQuest* StartPoints::Next(const Finished& isFinished) const {
    const auto isNew = [&](const StoryQuest* level) {
        return !isFinished(level->GetQuestId()) && level->IsAvailableToStart() &&
               level->IsMechanicLevelEnoughForQuest();
    };
    const MapQuest* first = nullptr;
    for (const Point& point : points) {
        const MapQuest& quest = *point.quest;
        if (!point.isOnMap || quest.IsManual() || std::ranges::none_of(quest.Levels, isNew)) continue;
        if (quest.Info.mapIconType == MapIconType::MainQuest) return &quest;
        if (!first) first = &quest;
    }
    return first && first->AreaToTakeOver().empty() ? first : nullptr;
}

void StartPoints::Remind() {
    if (reminded == next) return;
    if (reminded) gameNotificationsManager->RemoveGameNotification(reminded->Id);
    reminded = next;
    if (next) Announce(*next, "~NextQuestNotification~ ~" + next->Info.titleKey + "~", "VIEW");
}

StartPoints::Point StartPoints::PutUp(const MapQuest& quest, const Template& marker) const {
    if (const std::string area = quest.AreaToTakeOver(); !area.empty())
        Announce(quest, "~" + areaManager->GetAreaInfoByName(area).titleNameKey + "~ ~AreaQuestNotification~",
                 "ACCEPT");
    const MapIconType icon = quest.Info.mapIconType;
    const bool hasPicture = !mapMarks->GetSpriteForMapMark(icon).empty();
    if (icon != MapIconType::None && !hasPicture)
        LogError(quest.Info.questId + " isn't on the map: " + ToText(icon) + " has no picture");
    return {&quest, &poolManager->GetFromPool(marker, quest.Place.position, quest.Place.rotation), hasPicture};
}

void StartPoints::Announce(const MapQuest& quest, const std::string& text, const char* button) const {
    constexpr int Priority = 130;
    GameNotificationParametrs notice(
        quest.Info.questIcon, text, [this, id = quest.Id] { mapUIController->SelectMark(id); }, EventContextType::Scene,
        {}, Priority);
    notice.ViewParams.ButtonText = button;
    notice.ID = quest.Id;
    notice.RemoveAfterButtonClick = false;
    gameNotificationsManager->RegisterGameNotification(notice);
}

void StartPoints::Remove(const Point& point) const {
    poolManager->ReturnToPool(point.marker.Get());
    gameNotificationsManager->RemoveGameNotification(point.quest->Id);
    mapMarks->RemoveMapMark(point.quest->Id);
}

void StartPoints::TakeDown() {
    offered.clear();
    next = reminded = nullptr;
    for (const Point& point : std::exchange(points, {})) Remove(point);
    Refresh();
}

void StartPoints::ShowOnMap(IMapMarkOwner& owner) const {
    for (const Point& point : points) {
        if (!point.isOnMap) continue;
        const MapQuest& quest = *point.quest;
        mapMarks->SetMapIcon(quest.Id, quest.Info.mapIconType, quest.Place.position, {}, MapIconTemplateType::Quest,
                             &owner);
    }
}

const MapQuest* StartPoints::Find(int id) const {
    const auto found = std::ranges::find(offered, id, &MapQuest::Id);
    return found == offered.end() ? nullptr : *found;
}

SpecialMapIconInfo StartPoints::GetSpecialMapIconInfo(int id) const {
    const auto found = std::ranges::find(points, id, [](const Point& each) { return each.quest->Id; });
    return found == points.end() ? SpecialMapIconInfo() : found->badges;
}

bool StartPoints::IsOffered(const std::string& questId) const {
    return std::ranges::any_of(offered, [&](const MapQuest* each) { return each->Info.questId == questId; });
}

}  // namespace Vontra::Zan::Mission::QuestManager
