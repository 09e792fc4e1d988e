#pragma once

#include <vector>

#include "combat/camera/ICameraManager.h"
#include "core/container/Inject.h"
#include "engine/base/Action.h"
#include "player/manager/IPlayerManager.h"
#include "quests/startpoints/MapQuest.h"
#include "quests/startpoints/QuestCards.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::QuestManager {

/// The way to where a quest begins, and what it says there: each time that he comes, once.
class StartOffers {
public:
    using Choice = Action<void(const MapQuest&)>;
    /// He wants it, or has come to one that begins without a question.
    void SetActions(Choice accepted, Choice reached);

    /// `distance`: so near he has to come, in metres.
    void Update(const std::vector<const MapQuest*>& quests, const QuestCards& cards, float distance);
    void QuestBegins();

private:
    void Write(const MapQuest& quest, const QuestCards& cards);
    void ShowWay(const MapQuest& quest, float distance) const;

    Inject<IPlayerManager> playerManager;
    Inject<ICameraManager> cameraManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<ICommonGameUIController> commonGameUIController;

    Choice accepted, reached;
    const MapQuest* visited = nullptr;  // where he stands
    bool isSettled = false;             // it begins, or he doesn't want it
    OfferToPlayer offer;
};

}  // namespace Vontra::Zan::Mission::QuestManager
