#pragma once

#include <set>

#include "progression/buildings/Building.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "ui/map/IMapUIController.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Global::Buildings {

enum class BuildingNotificationType { IncomeReady, Upgraded, AvailableForBuild };

/// Tells the player what waits at his buildings, with a button that leads to them on the map. Each thing is told once,
/// until it is reset.
class BuildingNotices {
public:
    void Add(const Building& building, BuildingNotificationType type);
    /// It is over, and may be told again.
    void Reset(const Building& building, BuildingNotificationType type);
    /// He has looked at the building.
    void Remove(const Building& building) const { gameNotificationsManager->RemoveGameNotification(building.ID); }

private:
    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IMapUIController> mapUIController;
    Inject<Mission::Map::IMapMarks> mapMarks;

    std::set<std::pair<int, BuildingNotificationType>> created;  // by the building's id
};

}  // namespace Vontra::Zan::Global::Buildings
