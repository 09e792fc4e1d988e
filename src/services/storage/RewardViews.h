#pragma once

#include "core/container/Inject.h"
#include "market/IMarketUIController.h"
#include "market/itemdetails/IItemDetailsView.h"
#include "progression/lootboxes/ILootboxOpenView.h"
#include "quests/rewardui/ItemViewInfo.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IInfo.h"

namespace Vontra::Zan::Global::Storage {

/// What screens show of a piece of content that is given to the player.
class RewardViews {
public:
    /// Throws for what can't be given.
    ItemViewInfo Describe(const IInfo& info) const;

private:
    std::function<void()> ClickActionOf(const IInfo& info, RewardType type) const;

    Inject<IMarketUIController> marketUIController;
    Inject<IItemDetailsView> itemDetailsView;
    Inject<ICanvasManager> canvasManager;
    Inject<ILootboxOpenView> lootboxOpenView;
};

}  // namespace Vontra::Zan::Global::Storage
