#pragma once

#include <vector>

#include "market/MarketRequest.h"
#include "market/filters/MarketRecommendations.h"
#include "market/items/IShopItems.h"
#include "market/mascots/IMascotManager.h"
#include "market/mechanics/IMechanicsManager.h"
#include "player/slots/ISlotsManager.h"
#include "services/storage/IStorageManager.h"

namespace Vontra::Zan::Global::Market {

/// Chooses what the market shows, and puts first what he wants most. Each sorter gives an item points by the place that
/// it gets there.
class MarketFilters {
public:
    using Items = std::vector<const ShopItemState*>;

    Items Filter(const MarketRequest& request, const std::vector<ShopItemState>& all);
    /// How many there would be in that category.
    int Count(const MarketRequest& request, MarketCategoryType category, const std::vector<ShopItemState>& all) const;

private:
    bool IsKept(const ShopItemState& item, const MarketRequest& request, MarketCategoryType category) const;
    bool Keeps(MarketFilterType filter, const ShopItemState& item, const MarketRequest& request,
               MarketCategoryType category) const;
    bool IsMascotOpen(const ShopItemState& item) const;
    bool IsSkillShown(const ShopItemState& item, MarketCategoryType category) const;

    void SortByWish(Items& items) const;
    void Sort(MarketFilterType sorter, Items& items, MarketCategoryType category) const;
    /// Lower ones come first.
    std::pair<int, int> RankOf(MarketFilterType sorter, const ShopItemState& item, MarketCategoryType category) const;
    int PointsFor(MarketFilterType sorter, const ShopItemState& item, MarketCategoryType category) const;
    int OwnedRankOf(const ShopItemState& item) const;

    Inject<IMascotManager> mascotManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<ISlotsManager> slotsManager;
    Inject<Storage::IStorageManager> storageManager;
    MarketRecommendations recommendations;
};

}  // namespace Vontra::Zan::Global::Market
