#pragma once

#include <optional>

#include "core/container/Inject.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/math/Color.h"
#include "engine/math/Vec3.h"
#include "engine/objects/Time.h"
#include "player/manager/IPlayerManager.h"
#include "quests/helpers/Helper.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// A circle that the player may leave only for some seconds.
class QuestZoneHelper final : public Helper {
public:
    /// `failRadius`: m beyond it, where the quest is lost at once; -1: nowhere.
    void SetQuestZone(Vec3 point, float radius, float failRadius);
    void RemoveQuestZone();
    void SetZoneColor(Color color);  ///< on the map

    void UpdateProcess() override;
    void ResetHelper() override;

private:
    static constexpr float AvailableTimeOutOfQuestZone = 5;  // s
    static constexpr float Inside = -1;

    struct QuestZone {
        Vec3 Point;
        float Radius = 0, FailRadius = 0;
    };

    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IMapManager> mapManager;
    Inject<IPlayerManager> playerManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<Time> time;

    std::optional<QuestZone> activeQuestZone;
    int questZoneID = -1;                  // of its circle on the map
    float exitFromQuestZoneTime = Inside;  // when he left it
    Color questZoneMapColor{0, 1, 1, 1};
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
