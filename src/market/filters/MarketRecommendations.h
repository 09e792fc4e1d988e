#pragma once

#include <vector>

#include "core/container/Inject.h"
#include "engine/math/Random.h"
#include "market/MarketRequest.h"
#include "market/items/IShopItems.h"
#include "player/inventory/IInventoryManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market {

/// The few things that stand first in the tab for everything. Coins are flipped for some of them, so he sees others
/// each time.
class MarketRecommendations {
public:
    using Items = std::vector<const ShopItemState*>;

    /// Among those.
    void Choose(const MarketRequest& request, const Items& items);
    bool Has(const ShopItemInfo& item) const { return RankOf(item) < static_cast<int>(recommended.size()); }
    int RankOf(const ShopItemInfo& item) const;

private:
    void ChooseForQuest(const Quest& quest);
    void ChooseOfAll(const Items& items);
    void ChooseOfMascot(const Items& items);
    void Add(const ShopItemState* item);

    bool CanLearn(const ShopItemState& item) const;
    bool IsBetterOwnedWeapon(const ShopItemState& weapon, const ShopItemState* than);
    bool FlipCoin();

    Inject<Random> random;
    Inject<IDatabaseManager> databaseManager;
    Inject<ISlotsManager> slotsManager;
    Inject<Storage::IStorageManager> storageManager;
    InjectMission<IInventoryManager> inventoryManager;

    std::vector<const ShopItemInfo*> recommended;  // the best first
};

}  // namespace Vontra::Zan::Global::Market
