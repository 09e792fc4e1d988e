#pragma once

#include "core/collections/OrderedMap.h"
#include "core/container/Inject.h"
#include "services/localization/ILocalizationManager.h"
#include "services/notifications/IGameNotificationsManager.h"

namespace Vontra::Zan::Global::Map {
class IMapUIController;
}

namespace Vontra::Zan::Mission::Area {

struct AreaInfo;

/// Tells the player how he gets on in the areas, with a button that leads to the area on the map.
class AreaNotices {
public:
    AreaNotices();
    void ReputationChanged(const AreaInfo& area, int areaId, int oldReputation, int newReputation);
    void CaptureStarted(const AreaInfo& area, int areaId);
    void CaptureEnded(const AreaInfo& area);

private:
    GameNotificationParametrs Notice(const AreaInfo& area, int areaId, std::string text);

    Inject<IGameNotificationsManager> gameNotificationsManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<Global::Map::IMapUIController> mapUIController;

    struct Ids {
        int capture = GameNotificationParametrs::NewId, reputation = GameNotificationParametrs::NewId;
    };
    OrderedMap<const AreaInfo*, Ids> shown;
};

}  // namespace Vontra::Zan::Mission::Area
