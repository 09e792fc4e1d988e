#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/container/Inject.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "quests/questmanager/QuestLineInfo.h"
#include "quests/startpoints/MapQuest.h"
#include "quests/startpoints/QuestCards.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "ui/map/IMapUIController.h"
#include "world/area/IAreaManager.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Which quests can begin now, and what shows it: a marker where each begins, its mark on the map, and a notice if an
/// area can be taken over by it.
class StartPoints {
public:
    using Finder = std::function<StoryQuest*(const std::string& questId)>;  ///< or null
    using Finished = std::function<bool(const std::string& questId)>;

    void AddLine(const QuestLineInfo& line, const Finder& find);

    // Quests that begin only while someone wants them to.
    void Want(const std::string& quest);
    void NoLongerWant(const std::string& quest);
    bool IsWanted(const std::string& quest) const;

    /// Something has changed that quests wait for. It counts from the next Update on, so that whoever walks through
    /// them isn't disturbed.
    void Refresh() { isOutdated = true; }
    /// While no quest runs. What can still begin keeps its marker.
    void Update(const Finished& isFinished, const QuestCards& cards);
    void ShowOnMap(IMapMarkOwner& owner) const;
    /// He doesn't seem to know what to do: until he begins one, a notice leads to the next that he hasn't finished.
    void Remind();
    /// A quest begins.
    void TakeDown();

    /// In the order of their lines.
    const std::vector<const MapQuest*>& All() const { return offered; }
    const MapQuest* Find(int id) const;                      ///< or null
    SpecialMapIconInfo GetSpecialMapIconInfo(int id) const;  ///< as of the last change
    bool IsOffered(const std::string& questId) const;

private:
    struct Line {
        Template marker;
        std::vector<std::unique_ptr<const MapQuest>> quests;
    };
    struct Point {
        const MapQuest* quest;
        Ref<Object> marker;
        bool isOnMap;
        SpecialMapIconInfo badges{};
    };

    std::vector<const MapQuest*> StartableOf(const Line& line, const Finished& isFinished) const;
    Point PutUp(const MapQuest& quest, const Template& marker) const;
    const MapQuest* Next(const Finished& isFinished) const;
    void Announce(const MapQuest& quest, const std::string& text, const char* button) const;
    void Remove(const Point& point) const;

    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IAreaManager> areaManager;
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<IMapMarks> mapMarks;
    Inject<IMapUIController> mapUIController;

    std::vector<Line> lines;
    std::vector<std::string> wanted;
    std::vector<Point> points;
    std::vector<const MapQuest*> offered;  // those of the points
    const MapQuest* next = nullptr;        // that he could play now, or null
    const MapQuest* reminded = nullptr;    // he is reminded of it
    bool isOutdated = true;
};

}  // namespace Vontra::Zan::Mission::QuestManager
