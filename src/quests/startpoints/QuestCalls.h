#pragma once

#include <map>
#include <vector>

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "player/manager/IPlayerManager.h"
#include "quests/phone/IPlayerPhoneManager.h"
#include "quests/startpoints/MapQuest.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/hud/IGameMessages.h"
#include "ui/map/IMapUIController.h"

namespace Vontra::Zan::Mission::QuestManager {

/// Quests that come to him wherever he is: some begin by themselves, for others somebody calls.
class QuestCalls {
public:
    /// `now`: in the game, in seconds. The first one that begins by itself, or null.
    const MapQuest* Update(const std::vector<const MapQuest*>& quests, double now);

private:
    void AskHimToGetOff(double now);
    bool CanGoThere(const MapQuest& quest) const;
    void Call(const MapQuest& quest, double now);

    Inject<IPlayerManager> playerManager;
    Inject<IPlayerPhoneManager> playerPhoneManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IGameMessages> gameMessages;
    Inject<IMapUIController> mapUIController;
    Inject<Random> random;

    double lastWait = -100, nextRequestTime = 0;  // s
    std::map<int, double> nextCallTimes;          // by the quest's id; without one it is time
};

}  // namespace Vontra::Zan::Mission::QuestManager
