#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "engine/math/Color.h"
#include "market/MarketRequest.h"
#include "market/items/IShopItems.h"

namespace Vontra::Zan::Global::Market {

/// A seller, in the row of them.
struct MarketMascotInfo {
    std::string Name;
    std::string NameKey;
    std::string Icon;  ///< empty: he sells nothing yet
    Color BackColor;
    int Level = -1;  ///< of his mechanic; -1: he has none
    bool IsSelected = false;
};

/// A tab.
struct MarketCategoryInfo {
    MarketCategoryType Type{};
    std::string NameKey;
    std::string Icon;
    bool IsSelected = false;
};

/// A card.
struct MarketContentInfo {
    std::string Name;  ///< the item's key
    std::string NameKey;
    std::string SmallIcon;  ///< of its kind, on the seller's colour
    Color SmallIconBackColor;
    std::string Icon;
    int MechanicLevel = 0;  ///< its tier
    bool IsEnoughMechanicLevel = true;
    bool IsEquipped = false;
    bool IsBought = false;  ///< for good: it has no price any more
    int Price = 0;
    int DicscountPrice = 0;  ///< what he would pay
    std::string PriceCurrencyIcon;
    std::optional<Market::Discount> Discount;
    bool IsNeedExpBar = false;  ///< it has levels, and he some of them
    Color ExpBarColor;
    int CurrentLevel = 0, MaxLevel = 0;
    std::string UpgradeTopSprite;  ///< what the last level brings
    int Count = 0, MaxCount = 0;   ///< 0: it isn't counted
};

/// Works out what the market shows.
class IMarketContents : public virtual IBean {
public:
    /// Prices, levels and whatever else has changed since the last time: before the others are asked.
    virtual void Refresh() = 0;
    virtual std::vector<MarketMascotInfo> GetMascots(const MarketRequest& request) const = 0;
    /// Those in which there is something.
    virtual std::vector<MarketCategoryInfo> GetCategories(const MarketRequest& request) const = 0;
    /// What he wants most comes first.
    virtual std::vector<const ShopItemInfo*> GetItems(const MarketRequest& request) = 0;
    virtual MarketContentInfo Describe(const ShopItemInfo& item, const Quest* forQuest) const = 0;
};

}  // namespace Vontra::Zan::Global::Market
