#pragma once

#include <functional>

#include "core/container/Inject.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/RewardType.h"

namespace Vontra::Zan::Global::Lootboxes {
class ILootboxOpenView;
}
namespace Vontra::Zan::Global::Market {
class IMarketUIController;
}
namespace Vontra::Zan::Global::Market::ItemDetails {
class IItemDetailsView;
}
namespace Vontra::Zan::Mission::RewardUI {
struct ItemViewInfo;
}

namespace Vontra::Zan::Global::Storage {

/// What screens show of a piece of content that is given to the player.
class RewardViews {
public:
    RewardViews();

    /// Throws for what can't be given.
    Mission::RewardUI::ItemViewInfo Describe(const IInfo& info) const;

private:
    std::function<void()> ClickActionOf(const IInfo& info, RewardType type) const;

    Inject<IDatabaseManager> databaseManager;
    Inject<Market::IMarketUIController> marketUIController;
    Inject<Market::ItemDetails::IItemDetailsView> itemDetailsView;
    Inject<ICanvasManager> canvasManager;
    Inject<Lootboxes::ILootboxOpenView> lootboxOpenView;
};

}  // namespace Vontra::Zan::Global::Storage
